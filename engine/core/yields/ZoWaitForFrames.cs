/*
 * Stores the frame that ends the wait and compares the loop clock with it at each step.
 */
namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Waits for a given frame.</summary>
    public sealed class ZoWaitForFrames : ZoPoolableYieldInstruction<ZoWaitForFrames>
    {
        private int _endFrameCount;

        /// <summary>
        /// In frame 100, skipping 3 stores 103: a step in frame 102 still waits, one in 103
        /// doesn't.
        /// </summary>
        public void SetNumFramesToSkip(int framesToSkip) => _endFrameCount = IZoLoopClock.Current.Frame + framesToSkip;

        public override bool Step(bool immediateStep) => _endFrameCount > IZoLoopClock.Current.Frame;

        public override void Dispose()
        {
            _endFrameCount = 0;
            base.Dispose();
        }

        public override string ToString() => "WaitForFrames";
    }
}
