/*
 * Waits for a whole array of requests, testing each with the helpers of ZoWaitForServerRequest.
 */
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Waits until several requests to servers are finished.</summary>
    public sealed class ZoWaitForServerRequests : ZoPoolableYieldInstruction<ZoWaitForServerRequests>
    {
        public ZoServerRequest[] Requests { get; private set; } = [];

        public void Configure(ZoServerRequest[] requests)
        {
            ZoAssert.AssertIsNotNull(requests);
            // Keeps the caller's array itself, so elements replaced during the wait are the ones
            // polled.
            Requests = requests;
            foreach (var request in requests)
            {
                ZoAssert.AssertIsNotNull(request, "Attempt to yield on null server request");
                ZoWaitForServerRequest.WarnIfNotStarted(request);
            }
        }

        public override bool Step(bool immediateStep)
        {
            // Scans from the start at each step and stops at the first unfinished request, so the
            // order of completion doesn't matter. An empty array ends the wait at once.
            foreach (var request in Requests)
            {
                if (ZoWaitForServerRequest.IsUnfinished(request))
                    return true;
            }
            return false;
        }

        public override void Dispose()
        {
            // Swaps in an empty array, which leaves the caller's untouched and Step without a null
            // to handle.
            Requests = [];
            base.Dispose();
        }

        public override string ToString() => "WaitForRequests";
    }
}
