/*
 * Fires the gem of a reel at the tapped square and shows what it does there. DoStart lets the
 * rules carry out the shot first; the animation only replays a result that already holds on the
 * board. FlyGemToPoint starts the flight, and FindConsequences decides between three landings:
 * joining the group in the square, covering it, or filling an empty square. The slider of the
 * flight serves as the common clock, so that covered pieces finish on landing. GoOn disposes the
 * result and passes the target on to matching.
 */
using System.Linq;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using GroupState = Lumbrel.Presentation.LuGemGroupAnimator.AnimationState;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;
using SpringState = Lumbrel.Presentation.LuReelSpringController.SpringState;
using SquareState = Lumbrel.Presentation.LuBoardSquareAnimator.AnimationState;

namespace Lumbrel.Flow;

/// <summary>Lets a reel's gem fly to the tapped square. Covered pieces finish their animations when it lands.</summary>
public sealed class LuStateShootingGem : LuStateMatchProcessingStep
{
    public const string Name = "LuStateShootingGem";

    /// <summary>
    /// Passed as the minimum delay, in seconds, before the covered group's view is destroyed after
    /// landing.
    /// </summary>
    private const float LeastTimeOfCovered = 0.1f;

    private LuMoveResults? _shootingResults;
    private ZoPointInt2d _targetPoint;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        // The previous state must pass the target square as a ZoPointInt2d; null or another type
        // throws here.
        _targetPoint = (ZoPointInt2d)dataFromPrevState!;
        _shootingResults = Logic.ShootGem(_targetPoint);

        // The level's events may have changed the board since the player let go.
        return _shootingResults is LuMoveResultsGemGroupMoved ? Play(FlyGemToPoint, "Fly Gem To Point") : GoOn();
    }

    /// <summary>Even after a failed animation, the gem has to be matched.</summary>
    protected override ZoYieldInstruction GoOn()
    {
        // Must be read before the result is cleared, since it decides the next state. After a real
        // shot the board has changed and must be matched; otherwise the player may act again.
        bool hasShot = _shootingResults is LuMoveResultsGemGroupMoved;
        _shootingResults?.Dispose();
        _shootingResults = null;
        return hasShot
            ? ZoStateYield.StartState(new LuStateMatching(), _targetPoint)
            : ZoStateYield.StartState(new LuStateWaitingForAction(), dataForNextState: null);
    }

    private IEnumerator<ZoYieldInstruction> FlyGemToPoint()
    {
        var shot = (LuMoveResultsGemGroupMoved)_shootingResults!;
        var gem = _puzzleReelView.GetViewForPosition(shot.InitialPosition)!;
        gem.SetSortingLayer(LuGemGroupView.FlyingLayer);
        // The flight has to start before anything below asks for the remaining slide time.
        var slider = FlyToSquare(gem, _targetPoint, shot.Speed);
        gem.Animator.StartState(GroupState.FlyingToBoard, 0f).Forget();
        gem.Animator.QueueState(GroupState.FlyingToBoardCleanup);
        gem.Animator.QueueState(GroupState.IdleBoard);
        ShowShotReel(shot.InitialPosition);

        FindConsequences(shot, out bool coveredSomething, out bool shotGemWasDestroyed);
        // Tested first because both flags can be set: a gem joining a locked group may also cover
        // pieces of that group.
        if (shotGemWasDestroyed)
        {
            // The gem joins the group in the square: on top of a lock, or under a ring, where it replaces the old gem.
            if (_puzzleBoardView.GetViewForPosition(shot.FinalPosition) is { } joined)
                CoverPieces(shot, joined, slider);
            foreach (var view in gem.PieceViews)
                FinishOnLanding(view, PieceState.CoveringLock, slider);
            yield return ZoYield.WaitForSeconds(slider.GetRemainingSlideTime());
            // The group is rendered from the rules' board, which already includes the new piece,
            // before the flying view is removed from the reel. That way the gem doesn't vanish in
            // between.
            if (Logic.Board.GetGemAt(shot.FinalPosition) is { } locked)
                _puzzleBoardView.GetViewForPosition(shot.FinalPosition)?.RenderGem(locked);
            _puzzleReelView.RemoveGemAt(shot.InitialPosition);
        }
        else if (coveredSomething)
        {
            var covered = _puzzleBoardView.GetViewForPosition(shot.FinalPosition);
            if (covered is not null)
                _puzzleBoardView.DetachGemAt(shot.FinalPosition);
            // The gem takes over the square in the board view while still in flight, which is why
            // the old group was detached first. It comes back as a fake gem, so that its pieces
            // can still be seen until the landing.
            PutOnBoard(shot, gem);
            if (covered is not null)
            {
                _puzzleBoardView.AddFakeGemView(covered);
                CoverPieces(shot, covered, slider);
            }
            yield return ZoYield.WaitForSeconds(slider.GetRemainingSlideTime());
            Land(gem);
            // A null or empty group fails this comparison, so index 0 is requested only when it
            // exists.
            if (covered?.GetNumberOfPieces() > 0)
                covered.GetViewForPieceIndex(0).DelayedDestroy(covered, LeastTimeOfCovered);
        }
        else
        {
            // Nothing is in the way here, so the gem stays with the reel view until it has landed
            // and changes over afterwards.
            yield return ZoYield.WaitForSeconds(slider.GetRemainingSlideTime());
            PutOnBoard(shot, gem);
            Land(gem);
        }
        yield return GoOn();
    }

    private static void Land(LuGemGroupView gem)
    {
        gem.SetSortingLayer(LuGemGroupView.RestingLayer);
        gem.Animator.StartState(GroupState.IdleBoard, 0f).Forget();
    }

    /// <summary>
    /// Sorts destroyed pieces by their group: those of the moved gem itself mean that it merged
    /// into the square, others that it covered something. A shot onto a group of two pieces that
    /// destroys both sets only coveredSomething; a shot that destroys nothing leaves both flags
    /// false.
    /// </summary>
    private static void FindConsequences(LuMoveResultsGemGroupMoved shot, out bool coveredSomething, out bool shotGemWasDestroyed)
    {
        coveredSomething = shotGemWasDestroyed = false;
        foreach (var destroyed in shot.GetFlattenedResultTree().OfType<LuMoveResultsGemPieceDestroyed>())
        {
            if (destroyed.DestroyedGemGroup == shot.MovedGem)
                shotGemWasDestroyed = true;
            else
                coveredSomething = true;
        }
    }

    /// <summary>
    /// Pieces destroyed for another reason than being covered are left alone, as are pieces without
    /// a view in this group.
    /// </summary>
    private static void CoverPieces(LuMoveResultsGemGroupMoved shot, LuGemGroupView covered, ZoSlider slider)
    {
        foreach (var destroyed in shot.GetFlattenedResultTree().OfType<LuMoveResultsGemPieceDestroyed>())
        {
            if (destroyed.Initiator == LuMoveResultsGemPieceDestroyed.Reason.Covered && covered.GetViewForPiece(destroyed.DestroyedGemPiece) is { } view)
                FinishOnLanding(view, PieceState.Covered, slider);
        }
    }

    /// <summary>Delays or speeds up an animation so that it ends when the gem lands.</summary>
    private static void FinishOnLanding(LuGemPieceView view, PieceState state, ZoSlider slider)
    {
        // Resets the speed first, so that the duration read below is the one at normal speed.
        view.AccelerateStateForAllAnimators(state, 1f);
        float left = slider.GetRemainingSlideTime();
        float duration = view.GetStateDuration(state);
        // With a duration of 0.5 and 0.2 seconds left, the state plays 2.5 times as fast and
        // starts at once. With a duration of 0.2 and 0.5 left, it keeps its speed and starts after
        // 0.3. With no time left there is no division by zero; it starts at once at normal speed.
        if (duration > left && left > 0f)
        {
            view.AccelerateStateForAllAnimators(state, duration / left);
            duration = left;
        }
        view.StartStateForAllAnimators(state, MathF.Max(0f, left - duration)).Forget();
    }

    /// <summary>
    /// Releases the spring, if the reel has one, and plays the shot on the reel's square. The boost
    /// decides both the shot animation and the state the square settles in afterwards.
    /// </summary>
    private void ShowShotReel(ZoPointInt3d reel)
    {
        _puzzleReelView.GetSpringControllerAt(reel.X)?.SetSpringState(SpringState.Unloaded);
        var square = _puzzleReelView.GetSquareAnimator(reel.X, 0, 0);
        bool isBoosted = Logic.HasDoubleLaser();
        square.StartState(isBoosted ? SquareState.ShotBoosted : SquareState.Shot, 0f).Forget();
        square.QueueState(isBoosted ? SquareState.Boosted : SquareState.Visible);
    }

    /// <summary>
    /// Detaches before inserting, so that the same view is never held by the reel and the board at
    /// once.
    /// </summary>
    private void PutOnBoard(LuMoveResultsGemGroupMoved shot, LuGemGroupView gem)
    {
        _puzzleReelView.DetachGemAt(shot.InitialPosition);
        _puzzleBoardView.InsertGemAt(shot.FinalPosition, shot.MovedGem, gem);
    }
}
