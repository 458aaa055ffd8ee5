using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

// States whose real types are on their way. Whoever brings one in deletes it here.

public sealed class LuStateAppMain : ZoState
{
    public override string GetName() => "Main";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState) => ZoYield.ContinueImmediately;
}

public sealed class LuStateMainMenu : ZoState
{
    public override string GetName() => "Main Menu";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState) => ZoYield.ContinueImmediately;
}

public sealed class LuStateIntroducingPuzzle : ZoState
{
    public override string GetName() => "Introducing Puzzle";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState) => ZoYield.ContinueImmediately;
}
