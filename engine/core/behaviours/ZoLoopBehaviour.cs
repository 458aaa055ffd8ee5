namespace Zorlane.Engine.Core;

/// <summary>A component whose work is one loop in the phase Update.</summary>
public abstract class ZoLoopBehaviour : ZoEngineBehaviour
{
    private ZoLoopHandle? _updateHandle;

    protected virtual bool StartOnAwake => true;

    /// <summary>The loop's body, called again whenever the instruction that it returned is done.</summary>
    protected abstract ZoYieldInstruction? DoUpdate();

    /// <summary>Starts the loop from its beginning, unless it is already running.</summary>
    public void StartUpdateLoop(bool immediateFirstStep)
    {
        if (_updateHandle is null)
            _updateHandle = StartLoop(DoUpdate, nameof(DoUpdate), immediateFirstStep, ZoLoopPhase.Update).CreateHandle();
        else
            _updateHandle.Start();
    }

    public void StopUpdateLoop() => _updateHandle?.Stop();

    protected override void DoAwake()
    {
        if (StartOnAwake)
            StartUpdateLoop(immediateFirstStep: false);
    }

    protected override void OnDestroyed()
    {
        ZoLoopHandle.Release(ref _updateHandle);
        base.OnDestroyed();
    }
}
