namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Waits for a duration. Any overshoot is subtracted from the wait that follows directly.</summary>
    public sealed class ZoWaitForSeconds : ZoPoolableYieldInstruction<ZoWaitForSeconds>
    {
        private bool _isFrameSpent;

        /// <summary>The remaining time.</summary>
        public float Seconds { get; set; }

        public bool IsScaled { get; set; }

        public override bool Step(bool immediateStep)
        {
            if (immediateStep)
                return Seconds > 0;

            // If the overshoot covers the whole wait, the time step is subtracted once more. This happens only for the first such
            // wait, because otherwise a loop of short waits would overshoot more each time and never leave a slow frame.
            if (Seconds > 0)
            {
                _isFrameSpent = false;
            }
            else
            {
                if (_isFrameSpent)
                    return false;
                _isFrameSpent = true;
            }
            Seconds -= GetDelta(IZoLoopClock.Current);
            return Seconds > 0;
        }

        public override void Start(ZoYieldInstructionStartData prevData)
        {
            if (prevData.PrevType != typeof(ZoWaitForSeconds))
                return;
            Seconds += prevData.FloatValue;
            _isFrameSpent = prevData.IsFrameSpent;
        }

        public override ZoYieldInstructionStartData Finished()
        {
            var startData = new ZoYieldInstructionStartData(typeof(ZoWaitForSeconds), MathF.Min(Seconds, 0), _isFrameSpent);
            base.Finished();
            return startData;
        }

        public override void Dispose()
        {
            Seconds = 0;
            _isFrameSpent = false;
            base.Dispose();
        }

        public override string ToString() => IsScaled ? "WaitForSeconds" : "WaitForSecondsUnscaled";

        internal static ZoYieldInstruction Get(float seconds, bool isScaled)
        {
            if (seconds <= 0)
                return ContinueImmediately;
            var instruction = Pool.Get();
            instruction.Seconds = seconds;
            instruction.IsScaled = isScaled;
            return instruction;
        }

        private float GetDelta(IZoLoopClock clock)
        {
            if (clock.Phase == ZoLoopPhase.FixedUpdate)
                return IsScaled ? clock.FixedDelta : clock.UnscaledFixedDelta;
            return IsScaled ? clock.Delta : clock.UnscaledDelta;
        }
    }
}
