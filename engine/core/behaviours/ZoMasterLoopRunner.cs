/*
 * Drives every loop from one runner that this component owns. The base class creates the component
 * on first use and calls DoAwake, which installs the host clock and starts the end-of-frame
 * routine. After that, each host callback steps the runner for its own phase.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Steps the master runner at each moment of the host's frame. All loops run below it.</summary>
public sealed class ZoMasterLoopRunner : ZoSingletonEngineBehaviour<ZoMasterLoopRunner>
{
    private readonly ZoLoopRunner _runner = new(name: null);

    /// <summary>Returns the runner, not the component.</summary>
    public static new ZoLoopRunner Instance => ZoSingletonEngineBehaviour<ZoMasterLoopRunner>.Instance._runner;

    public IZoLoopRunner Runner => _runner;

    protected override string GetSingletonRuntimeObjectName() => "_LoopRunner";

    protected override void DoAwake()
    {
        IZoLoopClock.Current = new ZoHostLoopClock(Host.Clock, _runner);
        Run(StepEndOfFrame());
    }

    protected override void OnUpdate() => _runner.StepLoops(ZoLoopPhase.Update);

    protected override void OnFixedStep() => _runner.StepLoops(ZoLoopPhase.FixedUpdate);

    protected override void OnOverlay() => _runner.StepLoops(ZoLoopPhase.OnGUI);

    protected override void OnLateUpdate() => _runner.StepLoops(ZoLoopPhase.LateUpdate);

    protected override void DoDestroy()
    {
        _runner.Dispose();
        // Only a host clock is replaced, because it was built on the runner just disposed. A clock
        // of another type stays.
        if (IZoLoopClock.Current is ZoHostLoopClock)
            IZoLoopClock.Current = new ZoSteppedClock();
    }

    private IEnumerator<Wait> StepEndOfFrame()
    {
        while (true)
        {
            // The host callbacks above don't cover this phase, so an endless routine steps it once
            // per wait.
            _runner.StepLoops(ZoLoopPhase.EndOfFrame);
            yield return Wait.EndOfFrame;
        }
    }
}
