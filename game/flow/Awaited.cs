using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

// States whose real types are on their way. Whoever brings one in deletes it here.

public sealed class LuStateShowingLevelRules : LuStatePuzzleBase
{
    public const string Name = "ShowingLevelRules";

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState) =>
        dataFromPrevState is true ? ZoStateYield.PopState(null) : ZoStateYield.StartState(new LuStateShowingGoalStart(), dataForNextState: null);
}

public sealed class LuStateShowingGoalStart : LuStatePuzzleBase
{
    public override string GetName() => "ShowingGoalStart";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Dispose();
        return Logic.QueuedPatterns_WaitForAction.Count == 0
            ? ZoStateYield.StartState(new LuStateCheckingFreeSpin(), dataForNextState: null)
            : ZoStateYield.StartState(new LuStateApplyingPatterns(), dataForNextState: false);
    }
}
