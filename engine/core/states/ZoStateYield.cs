namespace Zorlane.Engine.Core;

/// <summary>Creates the instructions with which a state's loops, hooks and input handlers change the state.</summary>
public static class ZoStateYield
{
    /// <summary>Ends the active state and starts another in its place.</summary>
    public static ZoYieldInstruction StartState(ZoState state, object? dataForNextState) =>
        ZoStartState.Pool.Get().Start(state, ZoStartStateMode.Replace, dataForNextState);

    /// <summary>Starts a state above the active one, which pauses until it resumes.</summary>
    public static ZoYieldInstruction PushState(ZoState state, object? dataForNextState) =>
        ZoStartState.Pool.Get().Start(state, ZoStartStateMode.Push, dataForNextState);

    /// <summary>Ends the active state and resumes the one below.</summary>
    public static ZoYieldInstruction PopState(object? dataForNextState) =>
        ZoStartState.Pool.Get().Start(null, ZoStartStateMode.Pop, dataForNextState);
}
