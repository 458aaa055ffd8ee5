namespace Zorlane.Engine.Core;

/// <summary>Requests another state from the state machine.</summary>
public sealed class ZoStartState : ZoStateYieldInstruction<ZoStartState>
{
    public ZoState? State { get; private set; }
    public ZoStartStateMode Mode { get; private set; }
    public object? DataForNextState { get; private set; }

    /// <summary>Only after a pushed state does the rest of the chain continue.</summary>
    public override bool EndsChain => Mode != ZoStartStateMode.Push;

    public ZoStartState Start(ZoState? state, ZoStartStateMode mode, object? dataForNextState)
    {
        if (mode == ZoStartStateMode.Pop)
            ZoAssert.AssertIsNull(state, "state must be null for a Pop.");
        else
            ZoAssert.AssertIsNotNull(state);
        State = state;
        Mode = mode;
        DataForNextState = dataForNextState;
        return this;
    }

    public override void Dispose()
    {
        State = null;
        DataForNextState = null;
        base.Dispose();
    }

    public override string ToString() => "StartState";
}
