/*
 * Moves playback records through a state machine, one step per frame. Advance sends each
 * unfinished record through Guard into AdvanceToMatch, whose handlers either find that the record
 * must wait or start its animations and set its next state. Waiting records add flags to the
 * shared _held field, and a record that depends on another looks up that record's state in
 * _allMatches. Handlers that touch a piece call HasViews first or rely on an earlier state having
 * done so. Missing views and exceptions both end in GiveUp, which finishes the record so that the
 * others can go on.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using static Lumbrel.Presentation.LuMatchController.MatchProgressData;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Presentation;

/// <summary>Performs the states of a record until its piece is matched or damaged.</summary>
public sealed partial class LuMatchController
{
    /// <summary>
    /// Performs one frame of a record. The order of the states matters: if a record changes to a later state in this list, it
    /// continues in the same frame, otherwise in the next one.
    /// </summary>
    private void Advance(MatchProgressData record)
    {
        // Most records have already finished or are waiting for their time.
        if (record.ProgressState is MatchProgressState.Done)
            return;
        // The lambda is static and gets the controller as an argument, so it captures nothing and
        // no new delegate is allocated per record and frame.
        Guard(record, static (playback, record) =>
        {
            playback.AdvanceToMatch(record);
            playback.AdvanceFromMatch(record);
        });
    }

    /// <summary>
    /// Each test reads the state anew, so one call can pass through several handlers. A record that
    /// HoldByTendril sets to HitByPowerup reaches EndHit in the same call. One that WaitToReveal
    /// sends back to WaitingToCreate has already passed that test and is only created in the next
    /// frame.
    /// </summary>
    private void AdvanceToMatch(MatchProgressData record)
    {
        if (record.ProgressState is MatchProgressState.WaitingToHitByPowerup)
            WaitToHitByPowerup(record);
        // The events passed with "!" rely on the state fitting the kind of record: only a record
        // with a CreatedEvent may enter WaitingToCreate. The same holds for the destroyed, changed
        // and damaged events below.
        if (record.ProgressState is MatchProgressState.WaitingToCreate)
            WaitToCreate(record, record.CreatedEvent!);
        if (record.ProgressState is MatchProgressState.ShootingTendrils)
            ShootTendrils(record, record.DestroyedEvent!);
        if (record.ProgressState is MatchProgressState.WaitingForTendril)
            WaitForTendril(record);
        if (record.ProgressState is MatchProgressState.TendrilFlying)
            FlyTendril(record);
        if (record.ProgressState is MatchProgressState.TendrilAttached)
            HoldByTendril(record);
        if (record.ProgressState is MatchProgressState.HitByPowerup)
            EndHit(record);
        if (record.ProgressState is MatchProgressState.WaitingToChange)
            WaitToChange(record, record.ChangedEvent!);
        if (record.ProgressState is MatchProgressState.WaitingToStun)
            WaitToStun(record);
        if (record.ProgressState is MatchProgressState.WaitingToReveal)
            WaitToReveal(record);
        if (record.ProgressState is MatchProgressState.WaitingForBasicMatch)
            WaitForBasicMatch(record);
        if (record.ProgressState is MatchProgressState.Revealing)
            Reveal(record);
        if (record.ProgressState is MatchProgressState.BeingDamaged)
            Damage(record, record.DamagedEvent!);
        if (record.ProgressState is MatchProgressState.DestroyingHitFrame)
            DestroyHitFrame(record, record.DamagedEvent!);
    }

    /// <summary>Stores what a waiting record delays, and returns whether it has to wait.</summary>
    private bool MustWait(bool waits, Holds held)
    {
        // The flags are combined, so a record can add to what is delayed but can't cancel the
        // delay of another record.
        if (waits)
            _held |= held;
        return waits;
    }

    /// <summary>Whether the awaited record is still before its match, or in one of the other given states.</summary>
    private bool IsAwaited(MatchProgressData record, MatchProgressState also = MatchProgressState.NotStarted, MatchProgressState or = MatchProgressState.NotStarted)
    {
        // A missing record counts as finished.
        if (record.IndexOfAwaitedProgressData < 0)
            return false;
        // The index points into _allMatches, so the records must keep their positions in that list
        // while another record waits for them.
        var state = _allMatches[record.IndexOfAwaitedProgressData].ProgressState;
        // The defaults matter: as long as one of the two optional parameters is omitted, a record
        // in NotStarted also counts as awaited. Matching isn't in the fixed list, so each caller
        // decides whether to wait for the end of the match animation or only for its start.
        return state == also || state == or || state is MatchProgressState.ShootingTendrils or MatchProgressState.WaitingForTendril
            or MatchProgressState.TendrilFlying or MatchProgressState.TendrilAttached or MatchProgressState.WaitingToHitByPowerup
            or MatchProgressState.HitByPowerup or MatchProgressState.WaitingToReveal or MatchProgressState.WaitingForBasicMatch
            or MatchProgressState.Revealing;
    }

    private void WaitToHitByPowerup(MatchProgressData record)
    {
        // DueTime is the TotalTime of the result. The comparison is strict, so the hit happens in
        // the first frame in which Elapsed has reached it.
        if (MustWait(Elapsed < record.DueTime, Holds.All))
            return;
        // Set before the branches, because a hit with nothing to show replaces it with Done below,
        // and so does HasViews if it finds no view.
        record.ProgressState = MatchProgressState.HitByPowerup;
        var view = record.PieceView;
        if (record.HitByBurstEvent is { } ownHit)
        {
            // The null test has to come first: a burst can hit an empty square, and then there is
            // no piece to pass on.
            if (view is null || IsAlreadyMatched(view, ownHit.HitGemPiece!))
            {
                record.ProgressState = MatchProgressState.Done;
            }
            else
            {
                view.StartStateForTopmostAnimator(PieceState.HitByBurst, ownHit.HitGemPiece!, 0f).Forget();
                // EndHit takes IdleBoard as a sign that the hit is over, so this queued state also
                // lets the record finish.
                view.QueueStateForTopmostAnimator(PieceState.IdleBoard, ownHit.HitGemPiece!);
            }
        }
        else if (HasViews(record))
        {
            // The hit is shown on the level that the piece had before it. A piece that goes from 2
            // extra hits to 1 is hit on level 2, while a destroyed piece uses its own ExtraHits.
            int level = record.DamagedEvent?.InitialExtraHits ?? record.DestroyedEvent!.DestroyedGemPiece.ExtraHits;
            record.PieceView!.EnableHit(level);
            record.PieceView.GetAnimator(level).StartState(PieceState.HitByBurst, 0f).Forget();
        }
        // Runs for every kind of hit, even if the square is empty or the record has just been
        // given up.
        FlashSquare(record.Square);
        RegisterHit(record);
    }

    /// <summary>
    /// A piece counts as matched if any of its animators has the FullyMatched state, or if animator
    /// 0 names it as its current animation while the topmost animator is still busy.
    /// WaitToHitByPowerup then starts no hit animation on it.
    /// </summary>
    private static bool IsAlreadyMatched(LuGemPieceView view, LuGemPiece piece) =>
        view.HasStateInAnyAnimator(PieceState.FullyMatched)
        || (view.GetAnimator(0).GetCurrentAnimationName() == nameof(PieceState.FullyMatched) && !view.IsTopmostAnimatorFinished(piece));

    private void FlashSquare(ZoPointInt3d position)
    {
        var square = _puzzleBoardView.GetSquareAnimator(position);
        // Only a square at rest flashes. If two hits arrive shortly after each other, the second
        // doesn't restart the flash, and a superwild's effect on the square isn't replaced.
        if (square.GetCurrentAnimationName() != nameof(LuBoardSquareAnimator.AnimationState.Visible))
            return;
        square.StartState(LuBoardSquareAnimator.AnimationState.HitByBurst, 0f).Forget();
        // Brings the square back to the state that the test above requires, so that it can flash
        // again later.
        square.QueueState(LuBoardSquareAnimator.AnimationState.Visible);
    }

    private void WaitToCreate(MatchProgressData record, LuMoveResultsGemPieceCreated created)
    {
        // Unlike the other waits here, a piece that is still to be created delays only Holds.End
        // and Holds.Goals.
        if (MustWait(Elapsed < record.DueTime, Holds.End | Holds.Goals))
            return;
        var square = created.InitialPosition;
        // The new piece may be the first of its group in this square, so the group's view is added
        // before it is looked up.
        if (!_puzzleBoardView.HasGemAt(square, created.OwnerGroup))
            _puzzleBoardView.AddGem(created.OwnerGroup, square);
        var groupView = _puzzleBoardView.GetViewForPosition(square)!;
        groupView.Animator.StartState(LuGemGroupAnimator.AnimationState.IdleBoard, 0f).Forget();
        // The rules' index can be higher than the number of views attached so far. With
        // IndexInGroup 2 and only one piece in the view, the new piece is attached at index 1.
        if (groupView.GetViewForPiece(created.CreatedPiece) is null)
            groupView.AttachNewPieceView(created.CreatedPiece, created.OwnerGroup, Math.Min(created.IndexInGroup, groupView.GetNumberOfPieces()));
        var view = groupView.GetViewForPiece(created.CreatedPiece)!;
        view.SetSkins(created.CreatedPiece);
        view.StartStateForTopmostAnimator(PieceState.Created, created.CreatedPiece, 0f).Forget();
        view.QueueStateForAllAnimators(PieceState.IdleBoard);
        ShowGains(created, view);
        record.ProgressState = MatchProgressState.Done;
    }

    /// <summary>Shows the points for a new piece and counts it for the goals.</summary>
    private void ShowGains(LuMoveResultsGemPieceCreated created, LuGemPieceView view)
    {
        var position = view.Transform.Position;
        _controller.AddScoreFlash(created.ScoreGained, position, 0f, fromGoal: false);
        // The created piece and each goal progress that results from it have separate scores, so
        // each gets its own flash at the same position.
        foreach (var progress in created.GetResultingActions<LuMoveResultsGoalProgress>())
            _controller.AddScoreFlash(progress.ScoreGained, position, 0f, fromGoal: true);
        CountGoals(created, isShown: true);
        ShowCompletedGoals(created);
    }

    private void ShootTendrils(MatchProgressData record, LuMoveResultsGemPieceDestroyed destroyed)
    {
        // For the superwild itself, TendrilArrivalTime ends the wait. HasViews comes second
        // because it gives the record up if the views are missing, which must not happen while
        // there is still time for them to be created.
        if (MustWait(Elapsed < record.TendrilArrivalTime, Holds.All) || !HasViews(record))
            return;
        var view = record.PieceView!;
        // The match is started early with the remaining time as its delay. With a DueTime of 2.4
        // and Elapsed at 2.1 the delay is 0.3 seconds; if DueTime has passed, it is 0.
        float delay = MathF.Max(0f, record.DueTime - Elapsed);
        // Read before the new state is started, because it decides both whether the camera shakes
        // and which match animation is played.
        bool isLocked = view.HasStateInAnyAnimator(PieceState.CoveringLock);
        view.UpdateFillMeter(1f, 0f);
        _controller.AddScoreFlash(destroyed.ScoreGained, view.Transform.Position, delay, fromGoal: false);
        if (!isLocked)
            Shake(LuPuzzleCameraAnimator.AnimationState.SuperwildDetonate, delay);
        view.StartStateForTopmostAnimator(isLocked ? PieceState.FullyMatchedInLock : PieceState.FullyMatched, destroyed.DestroyedGemPiece, delay).Forget();
        // No handler in AdvanceToMatch takes this state, so from here on the record is left to
        // AdvanceFromMatch.
        record.ProgressState = MatchProgressState.Matching;
    }

    private void WaitForTendril(MatchProgressData record)
    {
        // TendrilLaunchDelay is compared with Elapsed, so it is a point in time on the playback's
        // clock and not a duration.
        if (MustWait(Elapsed < record.TendrilLaunchDelay, Holds.All))
            return;
        // The state changes even without a tendril. The target's progress depends on the stored
        // times and not on the tendril's animation.
        record.ProgressState = MatchProgressState.TendrilFlying;
        record.Tendril?.Animate(record.TendrilSource, record.TendrilDest);
    }

    private void FlyTendril(MatchProgressData record)
    {
        if (MustWait(Elapsed < record.TendrilArrivalTime, Holds.All) || !HasViews(record))
            return;
        // A target that is destroyed and not damaged has no DamagedEvent and uses level 0.
        // HoldByTendril chooses the level in the same way, so the hit and its cleanup run on the
        // same animator.
        int level = record.DamagedEvent?.InitialExtraHits ?? 0;
        record.PieceView!.EnableHit(level);
        var animator = record.PieceView.GetAnimator(level);
        // Not every piece has its own animation for this hit. If its state is empty, the animator
        // of the whole group shows the hit instead.
        if (animator.IsEmpty(PieceState.HitBySuperwild))
            record.GemGroupView!.Animator.StartState(LuGemGroupAnimator.AnimationState.HitBySuperwild, 0f).Forget();
        else
            animator.StartState(PieceState.HitBySuperwild, 0f).Forget();
        record.ProgressState = MatchProgressState.TendrilAttached;
    }

    private void HoldByTendril(MatchProgressData record)
    {
        if (MustWait(Elapsed < record.DueTime, Holds.All))
            return;
        record.Tendril?.FinishAnimating();
        // Once the tendril has been told to finish, the record lets go of it, so a later GiveUp
        // doesn't release it to the pool as well.
        record.Tendril = null;
        var animator = record.PieceView!.GetAnimator(record.DamagedEvent?.InitialExtraHits ?? 0);
        if (!animator.IsEmpty(PieceState.HitBySuperwildCleanup))
        {
            animator.StartState(PieceState.HitBySuperwildCleanup, 0f).Forget();
        }
        else
        {
            record.GemGroupView!.Animator.StartState(LuGemGroupAnimator.AnimationState.HitBySuperwildCleanup, 0f).Forget();
            // EndHit waits as long as the group's current animation is HitBySuperwildCleanup. The
            // queued IdleBoard ends that wait.
            record.GemGroupView.Animator.QueueState(LuGemGroupAnimator.AnimationState.IdleBoard);
        }
        var square = _puzzleBoardView.GetSquareAnimator(record.Square);
        square.StartState(LuBoardSquareAnimator.AnimationState.HitBySuperwild, 0f).Forget();
        square.QueueState(LuBoardSquareAnimator.AnimationState.Visible);
        record.ProgressState = MatchProgressState.HitByPowerup;
    }

    private void EndHit(MatchProgressData record)
    {
        if (record.HitByBurstEvent is { } hit)
        {
            var hitView = record.PieceView!;
            // Either sign is enough to finish: the topmost animator is done, or an animator has
            // already reached IdleBoard. The view can't be null here, because WaitToHitByPowerup
            // finishes such a record at once.
            if (!MustWait(!hitView.IsTopmostAnimatorFinished(hit.HitGemPiece!) && !hitView.HasStateInAnyAnimator(PieceState.IdleBoard), Holds.All))
                record.ProgressState = MatchProgressState.Done;
            return;
        }
        if (!HasViews(record))
            return;

        var view = record.PieceView!;
        // Without a group view the comparison is with null and gives false, so a missing group
        // never holds the record.
        bool isGroupHeld = record.GemGroupView?.Animator.GetCurrentAnimationName() == nameof(LuGemGroupAnimator.AnimationState.HitBySuperwildCleanup);
        if (record.DamagedEvent is { } damaged)
        {
            int level = damaged.InitialExtraHits;
            if (!MustWait(isGroupHeld || (view.GetAnimator(level).IsAnimating && !view.HasStateInHit(PieceState.IdleBoard, level)), Holds.All))
                StartDamage(record, 0f);
            return;
        }

        var destroyed = record.DestroyedEvent!;
        var piece = destroyed.DestroyedGemPiece;
        if (MustWait(isGroupHeld || (!view.IsTopmostAnimatorFinished(piece) && !view.HasStateInHit(PieceState.IdleBoard, 0)), Holds.All))
            return;
        if (piece.HasTag(Tag.Tappable))
            StartFiring(record, destroyed, MathF.Max(0f, record.DueTime - Elapsed), waitsForCleanup: false);
        // StartFiring may have put the record into ShootingTendrils. Its match is then started by
        // ShootTendrils, and starting it here too would overwrite that state.
        if (record.ProgressState != MatchProgressState.ShootingTendrils)
        {
            StartMatching(record, destroyed, PieceState.FullyMatched, 0f);
            QueueRockets(destroyed, 0f);
        }
        RememberSource(record, destroyed);
    }

    private void WaitToChange(MatchProgressData record, LuMoveResultsGemPieceChanged changed)
    {
        // Matching is passed as an additional state, so the new look appears only after the
        // awaited piece has also left its match animation.
        if (MustWait(IsAwaited(record, MatchProgressState.Matching), Holds.All) || !HasViews(record))
            return;
        record.PieceView!.SetSkins(changed.ChangedGemPiece);
        record.ProgressState = MatchProgressState.Done;
    }

    private void WaitToStun(MatchProgressData record)
    {
        if (MustWait(IsAwaited(record, MatchProgressState.Matching), Holds.All) || !HasViews(record))
            return;
        record.PieceView!.StartStateForAllAnimators(PieceState.Stunned, 0f).Forget();
        record.PieceView.QueueStateForAllAnimators(PieceState.IdleBoard);
        record.ProgressState = MatchProgressState.Done;
    }

    private void WaitToReveal(MatchProgressData record)
    {
        // Set without MustWait, so everything is still held in the frame in which the wait ends
        // and the next state is chosen.
        _held |= Holds.All;
        // Also waits for a record that is still to be created, since it can't have uncovered
        // anything yet.
        if (IsAwaited(record, MatchProgressState.Matching, MatchProgressState.WaitingToCreate))
            return;
        if (record.DestroyedEvent is null && record.DamagedEvent is null)
        {
            // There is nothing to uncover, so the piece appears or changes now.
            record.IndexOfAwaitedProgressData = -1;
            // With the index cleared above, IsAwaited returns false, so WaitToChange and
            // WaitToStun don't wait for the same record again. All three states are tested before
            // this one in AdvanceToMatch and therefore run in the next frame.
            record.ProgressState = record.CreatedEvent is not null ? MatchProgressState.WaitingToCreate
                : record.ChangedEvent is not null ? MatchProgressState.WaitingToChange : MatchProgressState.WaitingToStun;
            return;
        }
        if (!HasViews(record))
            return;
        record.PieceView!.StartStateForAllAnimators(PieceState.Revealed, 0f).Forget();
        record.ProgressState = MatchProgressState.Revealing;
    }

    private void WaitForBasicMatch(MatchProgressData record)
    {
        _held |= Holds.All;
        // A gem that is being matched no longer delays the pieces below it.
        if (IsAwaited(record))
            return;
        if (record.CreatedEvent is not null)
        {
            // WaitToCreate still checks DueTime, so the piece doesn't appear before its own turn.
            record.ProgressState = MatchProgressState.WaitingToCreate;
            return;
        }
        if (!HasViews(record))
            return;
        // Keeps the time between the two results as the rules gave it. If this result comes 0.1
        // seconds after the basic match and the matched gem has a DeltaTime of 0.05, a destroyed
        // piece starts after 0.15 seconds and a damaged one after 0.1.
        float delay = record.Result.GetTimeSince(GetBasicMatch(record)!);
        if (record.DestroyedEvent is { } destroyed)
            StartMatching(record, destroyed, ChooseMatchedState(record, destroyed), delay + GetMatchedGem(record)!.DeltaTime);
        else
            StartDamage(record, delay);
    }

    private void Reveal(MatchProgressData record)
    {
        if (MustWait(!record.PieceView!.AreAllAnimatorsFinished(), Holds.All))
            return;
        // WaitToReveal lets only destroyed and damaged pieces get this far, so a record without a
        // DestroyedEvent has a DamagedEvent.
        if (record.DestroyedEvent is not { } destroyed)
        {
            StartDamage(record, 0f);
            return;
        }
        StartMatching(record, destroyed, ChooseMatchedState(record, destroyed), 0f);
        QueueRockets(destroyed, 0f);
        RememberSource(record, destroyed);
    }

    private void Damage(MatchProgressData record, LuMoveResultsGemPieceDamaged damaged)
    {
        _held |= Holds.All;
        var view = record.PieceView!;
        // Each level of extra hits has its animator. For damage from 2 to 1, the animator of level
        // 2 disappears and that of level 1 is uncovered.
        var (initial, final) = (view.GetAnimator(damaged.InitialExtraHits), view.GetAnimator(damaged.FinalExtraHits));
        if (initial.IsAnimating)
            return;
        // Only valid if both levels share one animator, because then there is no used-up level to
        // remove. Otherwise it is replaced by DestroyingHitFrame below, which AdvanceToMatch
        // handles in the same frame.
        record.ProgressState = MatchProgressState.Done;
        if (initial != final)
        {
            initial.StartState(PieceState.FullyMatched, 0f).Forget();

            // Of two hits in one move the later one may have been shown already.
            if (view.HideUnusedDamageFrames && !view.IsShownBelow(damaged.FinalExtraHits))
            {
                view.EnableHit(damaged.FinalExtraHits);
                if (!final.IsAnimating)
                    final.StartState(PieceState.RevealedByDamage, 0f).Forget();
            }
            record.ProgressState = MatchProgressState.DestroyingHitFrame;
        }
        // Done in both cases, as soon as the hit animation of the initial level has ended, so the
        // group doesn't stay on another layer while the level disappears.
        record.GemGroupView?.SetSortingLayer(LuGemGroupView.RestingLayer);
    }

    private void DestroyHitFrame(MatchProgressData record, LuMoveResultsGemPieceDamaged damaged)
    {
        var view = record.PieceView!;
        // The uncovered level is only waited for if the view hides unused levels, because only
        // then does Damage start an animation on it.
        bool waits = view.GetAnimator(damaged.InitialExtraHits).IsAnimating
            || (view.HideUnusedDamageFrames && view.GetAnimator(damaged.FinalExtraHits).IsAnimating);
        if (MustWait(waits, Holds.All))
            return;
        // The used-up level is switched off only now, since doing it earlier would cut off its
        // FullyMatched animation.
        view.DelayedDisableHit(damaged.InitialExtraHits);
        record.ProgressState = MatchProgressState.Done;
    }

    private void Shake(LuPuzzleCameraAnimator.AnimationState state, float delay) => _backgroundView.CameraAnimator?.StartState(state, delay).Forget();

    /// <summary>Finds the record's views, which may have been created after it. Without views the record is finished.</summary>
    private bool HasViews(MatchProgressData record)
    {
        // Views can be destroyed while a record waits, so a stored reference counts only as long
        // as it is alive. Otherwise both views are looked up again by square and piece.
        if (record.PieceView.IsAlive())
            return true;
        record.GemGroupView = FindView(record.Square);
        record.PieceView = record.GemGroupView?.GetViewForPiece(record.Piece!);
        if (record.PieceView is not null)
            return true;
        // This changes the record to Done, so callers just return on false and must not set
        // another state afterwards.
        GiveUp(record, "its piece has no view");
        return false;
    }

    /// <summary>Performs a step of a record. An error must not stop the match, so the record then counts as finished.</summary>
    private void Guard(MatchProgressData record, Action<LuMatchController, MatchProgressData> step)
    {
        try
        {
            step(this, record);
        }
        catch (Exception exception)
        {
            // The exception ends here, so the caller can go on with the remaining records in the
            // same frame.
            GiveUp(record, exception.ToString());
        }
    }

    private void GiveUp(MatchProgressData record, string reason)
    {
        // Logged before the state is overwritten, so that the message names the state in which the
        // record failed.
        ZoDebug.LogError("The playback skips {0} in {1}: {2}", record.Result.GetSpecificString(), record.ProgressState, reason);
        record.ProgressState = MatchProgressState.Done;
        if (!_readyForNextState)
            _skipped.Add(record.Result);
        ReleaseTendril(record);
        // Records of other kinds keep their views, because their pieces still belong on the board.
        if (record.DestroyedEvent is not { } destroyed)
            return;

        // Pieces destroyed by the rules must not stay visible.
        if (record.GemGroupView.IsAlive())
        {
            record.GemGroupView.RemovePieceView(destroyed.DestroyedGemPiece);
            // The piece's view has to be removed first, so that a group that held only this piece
            // is found empty.
            RemoveIfEmpty(record.GemGroupView, destroyed);
        }
        record.GemGroupView = null;
        record.PieceView = null;
    }

    private static void ReleaseTendril(MatchProgressData record)
    {
        if (record.Tendril.IsAlive())
            ZoPrefabPoolManager.Release(record.Tendril.Object);
        // Clearing the reference keeps a second call from returning the same tendril to the pool
        // twice.
        record.Tendril = null;
    }
}
