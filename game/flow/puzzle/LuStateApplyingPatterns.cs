using Lumbrel.Rules;
using Zorlane.Engine.Core;
using QueuedPattern = Lumbrel.Rules.LuGameLogic.QueuedPattern;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Flow;

/// <summary>
/// Changes the board and the reels as a level's events request it before the next turn. The first pattern decides how all are
/// shown: the pieces fade in place, or a new board slides in and the old one out.
/// </summary>
public sealed partial class LuStateApplyingPatterns : LuStateMatchProcessingStep
{
    public const string Name = "LuStateApplyingPatterns";

    /// <summary>Groups that show no square behind them.</summary>
    private static readonly LuGemFilter _hidesSquare = new(
        new LuGemFilter(Tag.MissingSquare, LuGemFilter.Operator.Or, Tag.MissingReel), LuGemFilter.Operator.Or, Tag.Maker);

    private bool _changedGoals;

    public override string GetName() => Name;

    private List<QueuedPattern> Queue => Logic.QueuedPatterns_WaitForAction;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _changedGoals = dataFromPrevState is true;
        return Play(CheckForPatternUpdates, "Check for goal changes");
    }

    protected override ZoYieldInstruction GoOn()
    {
        // This also runs after an interruption, because all waiting patterns have to be on the board before the next turn.
        while (Queue.Count > 0)
        {
            Logic.DequeueOnePattern(Queue, boardPattern: true)?.Dispose();
            Logic.DequeueOnePattern(Queue, boardPattern: false)?.Dispose();
        }
        return ZoStateYield.StartState(_changedGoals ? new LuStateShowingGoalStart() : new LuStateCheckingGameOver(), dataForNextState: null);
    }

    private IEnumerator<ZoYieldInstruction?> CheckForPatternUpdates()
    {
        if (Queue.Count > 0)
            yield return ZoYield.WaitForLoop(Queue[0].BoardSlideDistance == ZoPointInt2d.Zero ? FadePatterns : SlidePatterns, "Apply patterns", stepImmediately: true);
        yield return GoOn();
    }

    /// <summary>Applies the next pattern for one of the boards. Returns null if none is waiting for it.</summary>
    private LuMoveResultsApplyPattern? ApplyNext(bool boardPattern)
    {
        var results = Logic.DequeueOnePattern(Queue, boardPattern);
        if (results is LuMoveResultsApplyPattern applied)
            return applied;
        results?.Dispose();
        return null;
    }
}
