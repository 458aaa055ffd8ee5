using Zorlane.Host;

namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Waits for an operation that the host runs in the background.</summary>
    public sealed class ZoWaitForAsyncOperation : ZoPoolableYieldInstruction<ZoWaitForAsyncOperation>
    {
        public Operation? AsyncOperation { get; set; }
        public Action? Callback { get; set; }

        public override bool Step(bool immediateStep) => AsyncOperation is { IsDone: false };

        public override ZoYieldInstructionStartData Finished()
        {
            // Loops also finish their waits when they are disposed, and the disposing code doesn't expect exceptions.
            try
            {
                Callback?.Invoke();
            }
            catch (Exception e)
            {
                ZoDebug.LogException(e);
            }
            return base.Finished();
        }

        public override void Dispose()
        {
            AsyncOperation = null;
            Callback = null;
            base.Dispose();
        }

        public override string ToString() => "WaitForAssetBundleLoad";
    }
}
