namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>
    /// Runs a body in a controller of its own, stepped by the loop that waits for it. If the body throws, the waiting loop fails
    /// too, because it must not continue as if the body had succeeded.
    /// </summary>
    public sealed class ZoRunChildLoop : ZoPoolableYieldInstruction<ZoRunChildLoop>
    {
        private readonly ZoLoopController _loopController = new("WaitForLoop", stopOnEmpty: false, raisesFailures: true);
        private bool _didImmediateStep;

        /// <summary>Takes a body of any of the three kinds.</summary>
        internal void Configure(object action, string loopName, bool stepImmediately)
        {
            _loopController.AddLoop(action, loopName);
            if (stepImmediately)
                TryStepImmediately();
        }

        public void TryStepImmediately()
        {
            if (_didImmediateStep)
                return;
            _didImmediateStep = true;
            _loopController.StepLoops();
        }

        public override bool Step(bool immediateStep)
        {
            if (immediateStep)
                TryStepImmediately();
            else
                _loopController.StepLoops();
            return _loopController.Count != 0;
        }

        /// <summary>Stops a body that is still running. The controller removes it when the instruction is used again.</summary>
        public override void Dispose()
        {
            _loopController.StopAllLoops();
            _didImmediateStep = false;
            base.Dispose();
        }

        public ZoLoopStats GetLoopStats(ZoLoopStats stats) => _loopController.GetLoopStats(stats);

        public string ToLogString(string tabs, ZoLoopStats.StatsFilter statsFilter, string? nameFilter) =>
            _loopController.ToLogString(tabs, statsFilter, nameFilter);

        public override string ToString() => "StartLoop";

        internal static ZoRunChildLoop Get(object action, string loopName, bool stepImmediately)
        {
            var instruction = Pool.Get();
            instruction.Configure(action, loopName, stepImmediately);
            return instruction;
        }
    }
}
