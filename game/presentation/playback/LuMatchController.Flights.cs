/*
 * Moves matched pieces off the board, one state at a time. Match takes a piece out of its group
 * and sends it on one of three ways: into a new burst, to the goal list, or off the screen. Pieces
 * that made a burst may fly on to the goal afterwards, at intervals given out by TakeHarvestTime.
 * Each step returns early while its animation runs and states through Holds what has to wait for
 * the piece. Goals are counted on arrival, and the views are released at the end.
 */
using System.Linq;
using System.Numerics;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using static Lumbrel.Presentation.LuMatchController.MatchProgressData;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Presentation;

/// <summary>Shows how matched pieces leave their squares: to the goal list, into a new burst, or off the board.</summary>
public sealed partial class LuMatchController
{
    /// <summary>Above the scores of all other pieces in flight.</summary>
    private const int _sortingOffsetForTreasure = 1400;

    /// <summary>
    /// The time in seconds between the creation of a burst and the first flight of its pieces to the goal, and between two such
    /// flights.
    /// </summary>
    private const float HarvestDelay = 0.1f;
    private const float HarvestInterval = 0.045f;
    /// <summary>
    /// Limits the whole series of flights. Up to 20 pieces keep the interval of 0.045, while 30
    /// pieces fly every 0.03.
    /// </summary>
    private const float LongestHarvest = 0.9f;
    /// <summary>
    /// Replaces LongestHarvest when the pieces complete the goal, which shortens the interval from
    /// 9 pieces on.
    /// </summary>
    private const float LongestLastHarvest = 0.4f;

    /// <summary>
    /// The next free time for a flight to the goal. Zero means that no piece has asked for one yet.
    /// </summary>
    private float _harvestTime;
    private float _harvestInterval;

    private const string GoalLayer = "Priority Particles";
    private const string NonGoalLayer = "Particles";

    /// <summary>
    /// The tests are separate and follow the order of the states, so a record can pass through
    /// several of them in one call. With else branches, or in another order, it would need another
    /// call for each step.
    /// </summary>
    private void AdvanceFromMatch(MatchProgressData record)
    {
        if (record.ProgressState is MatchProgressState.Matching)
            Match(record, record.DestroyedEvent!);
        if (record.ProgressState is MatchProgressState.ArcingToBurst)
            ArcToBurst(record);
        if (record.ProgressState is MatchProgressState.FlyingToBurst)
            FlyToBurst(record);
        if (record.ProgressState is MatchProgressState.FlyingToBurstCleanup)
            EndFlightToBurst(record);
        if (record.ProgressState is MatchProgressState.ArcingToGoal)
            ArcToGoal(record);
        if (record.ProgressState is MatchProgressState.FlyingToGoal)
            FlyToGoal(record);
        if (record.ProgressState is MatchProgressState.NonGoalAnimating)
            FlyOffBoard(record);
        if (record.ProgressState is MatchProgressState.SubGoalCompleting)
            CompleteSubGoal(record);
        if (record.ProgressState is MatchProgressState.FlyingToGoalCleanup)
            EndFlight(record, Holds.End | Holds.Goals);
        if (record.ProgressState is MatchProgressState.NonGoalCleanup)
            EndFlight(record, Holds.End);
    }

    private void Match(MatchProgressData record, LuMoveResultsGemPieceDestroyed destroyed)
    {
        var piece = destroyed.DestroyedGemPiece;
        if (MustWait(!record.PieceView!.IsTopmostAnimatorFinished(piece), Holds.All))
            return;
        // Read before the piece leaves the board, because the layer depends on it. Making a burst
        // takes priority over the goal below, and EndFlightToBurst looks up the progress again.
        var progress = GetGoalProgress(record);
        var view = TakeOffBoard(record, destroyed, progress is null ? NonGoalLayer : GoalLayer);
        if (destroyed.MakesBurst)
        {
            view.StartStateForAllAnimators(PieceState.ArcingToBurst, 0f).Forget();
            SkipWithout(view.GetLongestBurstArcDuration(), view);
            record.ProgressState = MatchProgressState.ArcingToBurst;
        }
        else if (progress is not null)
        {
            view.StartStateForTopmostAnimator(PieceState.ArcingToGoal, piece, 0f).Forget();
            SkipWithout(view.GetLongestGoalArcDuration(), view);
            // This is the score of the goal, separate from the one that StartMatching shows for
            // the piece.
            _controller.AddScoreFlash(progress.ScoreGained, view.Transform.Position, 0f, fromGoal: true);
            record.ProgressState = MatchProgressState.ArcingToGoal;
        }
        else
        {
            view.StartStateForTopmostAnimator(PieceState.FlyingToNonGoal, piece, 0f).Forget();
            SkipWithout(view.GetLongestNongoalArcDuration(), view);
            record.ProgressState = MatchProgressState.NonGoalAnimating;
        }
    }

    /// <summary>Moves a piece to a separate group view, which the board no longer changes.</summary>
    private LuGemPieceView TakeOffBoard(MatchProgressData record, LuMoveResultsGemPieceDestroyed destroyed, string layer)
    {
        var piece = destroyed.DestroyedGemPiece;
        var pieceView = record.PieceView!;
        var view = record.GemGroupView;
        // The piece may already have left this group view, so both its presence and the number of
        // pieces are checked before the view is reused.
        bool isInView = view?.GetViewForPiece(piece) == pieceView;
        if (isInView && view!.GetNumberOfPieces() == 1)
        {
            // Most pieces are alone in their group and can keep its view.
            if (FindView(destroyed.FinalPosition) == view)
                _puzzleBoardView.DetachGemAt(destroyed.FinalPosition);
            _puzzleBoardView.AddFakeGemView(view);
        }
        else
        {
            // The other pieces stay in the old view. The matched one moves to a new view with an
            // empty group, where it has index 0.
            if (isInView)
                view!.DetachPieceView(piece);
            view = _puzzleBoardView.CreateFakeGemView(new LuGemGroup(), destroyed.FinalPosition);
            view.AttachPieceView(pieceView, piece, 0);
        }
        view.SetSortingLayer(layer);
        view.SetSortOrderOffset(piece.HasTag(Tag.Treasure) ? _sortingOffsetForTreasure : 0);
        // The record has to point to the view that now holds the piece, because DelayedDestroy
        // gets it at the end of the flight.
        record.GemGroupView = view;
        return pieceView;
    }

    /// <summary>Returns a group's view to its pool when its last piece is gone.</summary>
    private void RemoveIfEmpty(LuGemGroupView view, LuMoveResultsGemPieceDestroyed destroyed)
    {
        // Other pieces still use the view, so it has to stay.
        if (view.GetNumberOfPieces() > 0)
            return;
        // The square may already have a new group.
        if (FindView(destroyed.FinalPosition) == view)
        {
            _puzzleBoardView.RemoveGemAt(destroyed.FinalPosition);
            return;
        }
        // The board doesn't hold this view at the square, so it is emptied and released to the
        // pool directly.
        view.ClearPieceViews();
        ZoPrefabPoolManager.Release(view.Object);
    }

    private static void SkipWithout(float arcDuration, LuGemPieceView view)
    {
        // A piece without an arc skips its animations, so the next state doesn't wait for an arc
        // that doesn't exist.
        if (arcDuration <= 0f)
            view.SkipAllAnimations();
    }

    private void ArcToBurst(MatchProgressData record)
    {
        _held |= WhileGathering(record);
        var view = record.PieceView!;
        if (!view.AreAllAnimatorsFinished())
            return;
        // The pieces need the position of the new burst as their target. Without one, the record
        // is given up with a reason instead of waiting.
        if (!HasNewBurst || BurstCreationResults!.ResultingAction(0) is not LuMoveResultsGemPieceCreated burst)
        {
            GiveUp(record, "there is no burst to fly into");
            return;
        }
        var target = _puzzleBoardView.GetAlignerForPoint(burst.InitialPosition);
        view.AccelerateStateForAllAnimators(PieceState.FlyingToBurst, 1f);
        float duration = view.GetStateDuration(PieceState.FlyingToBurst);
        // The time the slide would take at its normal speed. For a distance of 6, a speed of 12
        // and a state of 0.25 seconds, that is 0.5 and the bonus is 2. If either time is zero, the
        // bonus stays 1.
        float plainTime = Vector3.Distance(view.Transform.Position, target) / view.GetAnimator(0).BurstSliderSettings.SlideSpeed;
        // All pieces arrive at the same time, whatever their distance.
        float bonus = plainTime > 0f && duration > 0f ? plainTime / duration : 1f;
        view.SlideAllAnimators(target, LuGemPieceView.SlideSettings.Burst, bonus);
        view.StartStateForAllAnimators(PieceState.FlyingToBurst, 0f).Forget();
        record.ProgressState = MatchProgressState.FlyingToBurst;
    }

    private void FlyToBurst(MatchProgressData record)
    {
        _held |= WhileGathering(record);
        if (!record.PieceView!.AreAllAnimatorsFinished())
            return;
        record.PieceView.StartStateForAllAnimators(PieceState.FlyingToBurstCleanup, 0f).Forget();
        record.ProgressState = MatchProgressState.FlyingToBurstCleanup;
    }

    private void EndFlightToBurst(MatchProgressData record)
    {
        var view = record.PieceView!;
        if (MustWait(!view.AreAllAnimatorsFinished(), WhileGathering(record)))
            return;
        // The first piece to get here starts the creation of the burst. Later calls, including
        // repeated ones for the same piece, return at once because of _hasMadePowerup.
        MakePowerup();
        if (GetGoalProgress(record) is { } progress && FindGoalItem(progress) is { } item)
        {
            // Assigned only once, since this method runs again while the piece waits. Otherwise
            // each call would take another time from the series.
            record.HarvestTime ??= TakeHarvestTime(progress, item);
            // NextState is no longer held here: the piece has reached the burst, and only the end
            // and the goals still depend on it.
            if (MustWait(Elapsed < record.HarvestTime, Holds.End | Holds.Goals))
                return;
            view.SlideAllAnimators(item.GemPlace, LuGemPieceView.SlideSettings.Goal, 1f);
            view.StartStateForAllAnimators(PieceState.HarvestedToGoal, 0f).Forget();
            record.ProgressState = MatchProgressState.FlyingToGoal;
            return;
        }
        // Reached without goal progress or without an item to fly to, so the piece ends at the
        // burst.
        record.ProgressState = MatchProgressState.Done;
        view.DelayedDestroy(record.GemGroupView, 0f);
    }

    /// <summary>
    /// Returns the time at which the next piece may fly from the new burst to the goal. Only the end of a goal waits for these
    /// pieces, so they fly earlier then.
    /// </summary>
    private float TakeHarvestTime(LuMoveResultsGoalProgress progress, LuGoalListItem item)
    {
        // The first piece sets the start and the interval for all. The count includes that piece,
        // so it is at least 1 and the division is valid.
        if (_harvestTime == 0f)
        {
            int pieces = 0;
            foreach (var record in _allMatches)
            {
                if (record.DestroyedEvent is { MakesBurst: true } && GetGoalProgress(record) is not null)
                    pieces++;
            }
            // With 20 required, 12 already counted and 9 pieces on their way, 21 is enough and the
            // shorter limit applies. If the condition is missing, the comparison is false.
            bool completesGoal = GetCondition(progress)?.GetRequiredProgress() <= item.GetPartialProgress() + pieces;
            _harvestTime = Elapsed + HarvestDelay;
            _harvestInterval = MathF.Min(HarvestInterval, (completesGoal ? LongestLastHarvest : LongestHarvest) / pieces);
        }
        float time = _harvestTime;
        _harvestTime += _harvestInterval;
        return time;
    }

    private void ArcToGoal(MatchProgressData record)
    {
        _held |= Holds.End | Holds.Goals;
        var view = record.PieceView!;
        if (!view.AreAllAnimatorsFinished())
            return;
        // Without a flight the record still goes to FlyingToGoal, because FlyToGoal is where the
        // piece is counted.
        if (!view.SkipFlyingToGoal && FindGoalItem(GetGoalProgress(record)!) is { } item)
        {
            view.SlideAllAnimators(item.GemPlace, LuGemPieceView.SlideSettings.Goal, 1f);
            view.StartStateForTopmostAnimator(PieceState.FlyingToGoal, record.DestroyedEvent!.DestroyedGemPiece, 0f).Forget();
        }
        record.ProgressState = MatchProgressState.FlyingToGoal;
    }

    private void FlyToGoal(MatchProgressData record)
    {
        _held |= Holds.End | Holds.Goals;
        var view = record.PieceView!;
        if (!view.AreAllAnimatorsFinished())
            return;
        view.StartStateForTopmostAnimator(PieceState.FlyingToGoalCleanup, record.DestroyedEvent!.DestroyedGemPiece, 0f).Forget();
        // Must come before CompletesGoal, which compares the progress that is increased here.
        CountGoals(record.Result, isShown: !view.SkipFlyingToGoal);
        record.ProgressState = CompletesGoal(record.Result) ? MatchProgressState.SubGoalCompleting : MatchProgressState.FlyingToGoalCleanup;
    }

    private void FlyOffBoard(MatchProgressData record)
    {
        _held |= Holds.End;
        var view = record.PieceView!;
        // Tests a point half a unit above the piece, so that it has sunk out of view before the
        // flight is cut short. Without a camera the comparison is false, and the animators have to
        // finish.
        var top = view.Transform.Position + 0.5f * Vector3.UnitY;
        bool isBelowScreen = GameHost.Current.Screen.MainCamera?.ToViewport(top).Y < 0f;
        if (!isBelowScreen && !view.AreAllAnimatorsFinished())
            return;
        view.StartStateForAllAnimators(PieceState.FlyingToNonGoalCleanup, 0f).Forget();
        record.ProgressState = MatchProgressState.NonGoalCleanup;
    }

    /// <summary>
    /// Doesn't wait for anything, so the record goes on to its cleanup in the same call of
    /// AdvanceFromMatch.
    /// </summary>
    private void CompleteSubGoal(MatchProgressData record)
    {
        ShowCompletedGoals(record.Result);
        record.ProgressState = MatchProgressState.FlyingToGoalCleanup;
    }

    private void EndFlight(MatchProgressData record, Holds held)
    {
        var view = record.PieceView!;
        if (MustWait(!view.AreAllAnimatorsFinished(), held))
            return;
        view.DelayedDestroy(record.GemGroupView, 0f);
        record.ProgressState = MatchProgressState.Done;
    }

    /// <summary>
    /// Returns what a piece delays while it flies into a new burst. If it then flies on to the goal, the goal isn't complete before.
    /// </summary>
    private static Holds WhileGathering(MatchProgressData record) =>
        Holds.End | Holds.NextState | (GetGoalProgress(record) is null ? Holds.Nothing : Holds.Goals);

    /// <summary>
    /// Returns the first progress only, which decides where the piece flies. CountGoals goes
    /// through all of them.
    /// </summary>
    private static LuMoveResultsGoalProgress? GetGoalProgress(MatchProgressData record) =>
        record.Result.GetResultingActions<LuMoveResultsGoalProgress>().FirstOrDefault();

    private LuGoalListItem? FindGoalItem(LuMoveResultsGoalProgress progress)
    {
        var item = _puzzleHudView.GoalList.GetGoalItemAtIndex(progress.ConditionIndex);
        ZoAssert.AssertIsNotNull(item);
        return item;
    }

    /// <summary>Counts one piece for all matching items of the goal list. It can only fly to the first of them.</summary>
    private void CountGoals(LuMoveResults result, bool isShown)
    {
        // An entry without an item or a condition is skipped, and the others still count. With
        // isShown false, the number rises without the animation of the item.
        foreach (var progress in result.GetResultingActions<LuMoveResultsGoalProgress>())
        {
            if (FindGoalItem(progress) is not { } item || GetCondition(progress) is not { } condition)
                continue;
            item.IncrementGoal(condition);
            if (isShown)
                item.Animator.StartState(LuGoalListItemAnimator.AnimationState.UpdateGoalItem, 0f).Forget();
        }
    }

    private void ShowCompletedGoals(LuMoveResults result)
    {
        // IsComplete is false if the item is missing, so the item can't be null here.
        foreach (var progress in result.GetResultingActions<LuMoveResultsGoalProgress>().Where(IsComplete))
            FindGoalItem(progress)!.Animator.StartState(LuGoalListItemAnimator.AnimationState.GoalItemCompleted, 0f).Forget();
    }

    private bool CompletesGoal(LuMoveResults result) => result.GetResultingActions<LuMoveResultsGoalProgress>().Any(IsComplete);

    /// <summary>
    /// Reaching the number is enough: with 10 required, 10 completes the goal and 9 doesn't. A
    /// missing condition or item makes the comparison false.
    /// </summary>
    private bool IsComplete(LuMoveResultsGoalProgress progress) => GetCondition(progress)?.GetRequiredProgress() <= FindGoalItem(progress)?.GetPartialProgress();

    /// <summary>
    /// Finds the event by name and then the condition by index. FindGoalItem uses the same index
    /// for the goal list, so both must keep the same order.
    /// </summary>
    private LuEventCondition? GetCondition(LuMoveResultsGoalProgress progress)
    {
        var goal = _controller.Logic.LevelDefinition.GetNamedEvent(progress.EventName);
        ZoAssert.AssertIsNotNull(goal);
        return goal?.GetCondition(progress.ConditionIndex);
    }
}
