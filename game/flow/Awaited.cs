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

public sealed class LuStateTutorialDialog(ZoScene dialogScene) : ZoState
{
    public const string Name = "Tutorial Dialog";

    public ZoScene DialogScene => dialogScene;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState) => ZoStateYield.PopState(null);
}

public sealed class LuStatePauseDialog : ZoState
{
    public static readonly object QuitButtonPressed = new();
    public static readonly object ActionButtonPressed = new();
    public static readonly object CancelButtonPressed = new();

    public override string GetName() => "Pause Dialog";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState) => ZoStateYield.PopState(CancelButtonPressed);
}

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

public sealed class LuStateVictoryCelebrationStart : LuStatePuzzleBase
{
    public override string GetName() => "Victory Celebration Start";
}
