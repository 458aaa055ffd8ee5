/*
 * Polls a loop's handle and waits while it reports Playing, while a missing handle ends the wait
 * at once.
 */
namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Waits while a loop is running.</summary>
    public sealed class ZoWaitForLoop : ZoPoolableYieldInstruction<ZoWaitForLoop>
    {
        public ZoLoopHandle? LoopHandle { get; set; }
        public bool DisposeHandleWhenDone { get; set; }

        public override bool Step(bool immediateStep) => LoopHandle is not null && LoopHandle.Playing;

        public override void Dispose()
        {
            // Has to run before the fields are cleared. A handle that wasn't handed over stays
            // with its owner.
            if (DisposeHandleWhenDone)
                LoopHandle?.Dispose();
            LoopHandle = null;
            DisposeHandleWhenDone = false;
            base.Dispose();
        }

        public override string ToString() => "WaitForLoop";
    }
}
