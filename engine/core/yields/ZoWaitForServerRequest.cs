/*
 * Polls the state of one request until it is Finished. Configure has to follow Pool.Get, since a
 * disposed instruction holds no request and its Step would end the wait at once.
 * ZoWaitForServerRequests shares the two static helpers.
 */
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Waits until a request to a server is finished.</summary>
    public sealed class ZoWaitForServerRequest : ZoPoolableYieldInstruction<ZoWaitForServerRequest>
    {
        public ZoServerRequest? Request { get; private set; }

        public void Configure(ZoServerRequest request)
        {
            ZoAssert.AssertIsNotNull(request);
            Request = request;
            WarnIfNotStarted(request);
        }

        public override bool Step(bool immediateStep) => IsUnfinished(Request);

        public override void Dispose()
        {
            Request = null;
            base.Dispose();
        }

        public override string ToString() => "WaitForRequest";

        /// <summary>
        /// Null counts as finished. A request that was never started counts as unfinished and keeps
        /// the loop waiting.
        /// </summary>
        internal static bool IsUnfinished(ZoServerRequest? request) =>
            request is not null && request.State != ZoServerRequest.RequestState.Finished;

        internal static void WarnIfNotStarted(ZoServerRequest? request)
        {
            // Only warns. The wait goes on and can still end if the request is started later.
            if (request is { State: ZoServerRequest.RequestState.NotStarted })
                ZoDebug.WarnProd("Waiting for a server request that has not been started: " + request);
        }
    }
}
