/*
 * Plays the feedback for a shot that the rules refuse, then returns to waiting for the player.
 * DoStart asks the rules for the shot and picks an animation by the reason given: FlyGemToPoint
 * sends the gem to the square and back, HighlightEmptyReel flashes marks on the reel and the
 * column. Both read the refusal from _shootingResults and end in Finish, which disposes it.
 */
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using static Lumbrel.Presentation.LuGemGroupAnimator;
using Reason = Lumbrel.Rules.LuMoveResultsFalseMove.Reason;
using SpringState = Lumbrel.Presentation.LuReelSpringController.SpringState;

namespace Lumbrel.Flow;

/// <summary>Shows why a shot isn't possible: the gem bounces back, or the reel is empty.</summary>
public sealed class LuStateShowingBadMove : LuStateMatchProcessingStep
{
    public const string Name = "Showing Bad Move";

    private const float _badMoveSlideSpeed = 40f;

    private LuMoveResults? _shootingResults;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _shootingResults = Logic.ShootGem((ZoPointInt2d)dataFromPrevState!);
        // A result that isn't a false move gives null here and, like a reason without an
        // animation, takes the last case straight back to waiting.
        return (_shootingResults as LuMoveResultsFalseMove)?.Initiator switch
        {
            Reason.NotEnoughMatches or Reason.CantCoverTarget => Play(FlyGemToPoint, "Fly Gem To Point"),
            Reason.NoGemToShoot => Play(HighlightEmptyReel, "Highlight Empty Reel"),
            _ => GoOn(),
        };
    }

    protected override ZoYieldInstruction GoOn() => ZoStateYield.StartState(new LuStateWaitingForAction(), dataForNextState: null);

    /// <summary>
    /// Three stages in a row: flight to the square, impact, and return to the reel. The gem never
    /// leaves the reel view, so nothing has to be moved back between the views.
    /// </summary>
    private IEnumerator<ZoYieldInstruction> FlyGemToPoint()
    {
        var refusal = (LuMoveResultsFalseMove)_shootingResults!;
        var gem = _puzzleReelView.GetViewForPosition(refusal.SourceCell)!;
        var spring = _puzzleReelView.GetSpringControllerAt(refusal.SourceCell.X);
        gem.SetSortingLayer(LuGemGroupView.FlyingLayer);
        var slider = FlyToSquare(gem, refusal.TargetCell, _badMoveSlideSpeed);
        gem.Animator.StartState(AnimationState.FalseMovingUp, 0f).Forget();
        spring?.SetSpringState(SpringState.Unloaded);
        var highlight = _puzzleBoardView.AddBoardSquareHighlight(refusal.MovedGem, refusal.TargetCell);
        // Fading in over the remaining flight time makes the mark fully visible just as the gem
        // arrives.
        FadeMark(highlight, 0f, 1f, slider.GetRemainingSlideTime(), isLast: false);
        yield return ZoYield.WaitForSeconds(slider.GetRemainingSlideTime());

        yield return gem.Animator.StartState(AnimationState.FalseMovingImpact, 0f);

        var home = _puzzleReelView.GetAlignerForPoint(refusal.SourceCell);
        // Reuses the slider for the way back. The remaining time below must be read after this
        // call, as it then refers to the return.
        slider.SlideTo(home.X, home.Y);
        gem.Animator.StartState(AnimationState.FalseMovingDown, 0f).Forget();
        FadeMark(highlight, 1f, 0f, slider.GetRemainingSlideTime(), isLast: true);
        yield return ZoYield.WaitForSeconds(slider.GetRemainingSlideTime());

        // The gem is home again: the spring gets its push and counts as loaded, undoing the
        // Unloaded state set at the start of the flight.
        spring?.ApplyGemReturnForce();
        spring?.SetSpringState(SpringState.Loaded);
        gem.SetSortingLayer(LuGemGroupView.RestingLayer);
        gem.Animator.StartState(AnimationState.FalseMovingDownCleanup, 0f).Forget();
        gem.Animator.QueueState(AnimationState.IdleReels);
        yield return Finish();
    }

    private IEnumerator<ZoYieldInstruction> HighlightEmptyReel()
    {
        var refusal = (LuMoveResultsFalseMove)_shootingResults!;
        var redX = _puzzleReelView.AddRedX(new ZoPointInt2d(refusal.SourceCell.X, refusal.SourceCell.Y));
        var column = _puzzleBoardView.AddColumnHighlight(refusal.TargetCell.X);
        // Each mark is paired with its own strength: the red X with 1, the column with
        // ColumnMarkAlpha.
        yield return ZoYield.WaitForLoop(() => FlashMarks(_puzzleReelView.NoReelGemAudio, (redX, 1f), (column, ColumnMarkAlpha)), "Flash Marks");
        yield return Finish();
    }

    /// <summary>
    /// Last step of both animations. The refusal must not be read after this, because it is
    /// disposed here.
    /// </summary>
    private ZoYieldInstruction Finish()
    {
        _shootingResults!.Dispose();
        _shootingResults = null;
        return GoOn();
    }
}
