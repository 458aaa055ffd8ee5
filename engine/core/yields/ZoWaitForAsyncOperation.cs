using Zorlane.Host;

namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Waits for work that the host does in the background.</summary>
    public sealed class ZoWaitForAsyncOperation : ZoPoolableYieldInstruction<ZoWaitForAsyncOperation>
    {
        public Operation? AsyncOperation { get; set; }
        public Action? Callback { get; set; }

        public override bool Step(bool immediateStep) => AsyncOperation is { IsDone: false };

        public override ZoYieldInstructionStartData Finished()
        {
            // Loops also finish their waits when they are disposed, where nobody expects an exception.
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
