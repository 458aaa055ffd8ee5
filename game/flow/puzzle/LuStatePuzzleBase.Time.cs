using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>The level ends as soon as the time is over and no move is in progress, wherever the player's finger rests.</summary>
public abstract partial class LuStatePuzzleBase
{
    protected bool IsTimeUp => _puzzleHudView.PuzzleTimer.IsExpired();

    /// <summary>Ends the level with its time. Each state in which the player thinks or aims starts this.</summary>
    protected void WatchTime() => StartLoop(CheckForLoss, "Check for loss", immediateFirstStep: false, ZoLoopPhase.Update);

    protected ZoYieldInstruction EndLevel(object? data = null)
    {
        TakeBackAim();
        _puzzleHudView.WithdrawOffer();
        return ZoStateYield.StartState(new LuStateVictoryCelebrationStart(), data);
    }

    /// <summary>Removes everything that shows a move which the player hasn't made.</summary>
    protected virtual void TakeBackAim() => Dehighlight();

    private ZoYieldInstruction CheckForLoss() => IsTimeUp ? EndLevel() : ZoYield.Continue;
}
