/*
 * Turns the results of a move into playback records and chooses the state in which each record
 * begins. BuildRecords works in two passes: it first creates the records and links them to the
 * views on the board, then calls ChooseFirstState for each. That method lets a record wait for a
 * hit, a tendril, a reveal or another record, or starts its animation at once through
 * StartDestroyed or StartDamage. A superwild with targets stays in ShootingTendrils, while other
 * destroyed pieces go on to Matching. The records share _allMatches, in which they refer to each
 * other by index.
 */
using System.Linq;
using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using static Lumbrel.Presentation.LuMatchController.MatchProgressData;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Presentation;

/// <summary>Chooses the results that get a record, and the first state of each record.</summary>
public sealed partial class LuMatchController
{
    /// <summary>All tendrils of a superwild arrive within this time.</summary>
    private const float TendrilSpread = 0.4f;
    /// <summary>
    /// Counted from the superwild's TotalTime. Because it is above zero, PrepareTendril can divide
    /// by the arrival.
    /// </summary>
    private const float FirstTendrilArrival = 0.1f;

    /// <summary>The time in which the blow of a shot moves from square to square, and its maximum.</summary>
    private const float BlowSecondsPerSquare = 0.016f;
    /// <summary>
    /// The cap applies from 6.25 squares on: 5 squares give 0.08, while 7 would give 0.112 and are
    /// cut to 0.1.
    /// </summary>
    private const float LongestBlow = 0.1f;

    /// <summary>The square of the player's shot, if this is a match.</summary>
    private ZoPointInt3d? _shot;

    /// <summary>
    /// Fills _allMatches and _unshown from _matchingResults, and sets _shot before any state is
    /// chosen, because GetBlowDelay reads it.
    /// </summary>
    private void BuildRecords()
    {
        var played = GetFlattenedResultTree(_matchingResults);
        // Board changes in the full tree that the played part leaves out are kept in _unshown.
        _unshown.AddRange(_matchingResults.GetFlattenedResultTree().Where(LuPuzzleController.ChangesBoard).Except(played));
        foreach (var result in played)
        {
            // A hit skipped here still belongs to the played results, so it doesn't end up in
            // _unshown.
            if (result is not LuMoveResultsSquareHitByBurst hit || !IsPlayedByItsConsequences(hit))
                _allMatches.Add(MakeRecord(result));
        }
        // Stays null if the results don't come from a match or if the match destroys nothing.
        // GetBlowDelay then returns 0 unless a superwild is the cause.
        if (_matchingResults is LuMoveResultsStateEntry { Initiator: LuMoveResultsStateEntry.Reason.Matching })
            _shot = _matchingResults.GetResultingActions<LuMoveResultsGemPieceDestroyed>().FirstOrDefault()?.FinalPosition;
        // Needs the complete list. In a single loop, a record couldn't find one that comes after
        // it, and the order of a tendril would count only the targets added so far.
        foreach (var record in _allMatches)
            Guard(record, static (playback, record) => playback.ChooseFirstState(record));
    }

    private MatchProgressData MakeRecord(LuMoveResults result)
    {
        var record = new MatchProgressData(
            gemGroupView: null,
            pieceView: null,
            result as LuMoveResultsGemPieceDestroyed,
            result as LuMoveResultsGemPieceDamaged,
            result as LuMoveResultsGemPieceChanged,
            result as LuMoveResultsGemPieceStunned,
            result as LuMoveResultsGemPieceCreated,
            result as LuMoveResultsSquareHitByBurst,
            MatchProgressState.NotStarted);
        // A hit names its gem group, so the view is looked up by group, not by square. A created
        // piece gets no view here: its square may still show the old gem, and CreateBursts makes
        // the view of the new one.
        if (record.HitByBurstEvent is { } hit)
            record.GemGroupView = hit.HitGemGroup is null ? null : _puzzleBoardView.GetViewForGem(hit.HitGemGroup);
        else if (record.CreatedEvent is null)
            record.GemGroupView = FindView(record.Square);
        // Depends on GemGroupView, so it has to come after the lookup above. It is null if the
        // piece or the group view is missing.
        record.PieceView = record.Piece is null ? null : record.GemGroupView?.GetViewForPiece(record.Piece);
        return record;
    }

    /// <summary>
    /// Looks at the direct results of the hit. A destroyed or damaged piece has its own record,
    /// which shows the hit, so a second record for the square isn't needed.
    /// </summary>
    private static bool IsPlayedByItsConsequences(LuMoveResultsSquareHitByBurst hit) =>
        hit.GetResultingActions<LuMoveResults>().Any(static result => result is LuMoveResultsGemPieceDestroyed or LuMoveResultsGemPieceDamaged);

    /// <summary>
    /// Tests the position first, so one that is off the board gives null and never reaches the
    /// view.
    /// </summary>
    private LuGemGroupView? FindView(ZoPointInt3d position) =>
        _controller.Logic.Board.IsPointOnBoard(position) ? _puzzleBoardView.GetViewForPosition(position) : null;

    /// <summary>The first reason that applies counts.</summary>
    private void ChooseFirstState(MatchProgressData record)
    {
        // A hit stands between a burst and its target. For a destroyed burst, its hit and the gem
        // destroyed by it, the gem's parent is the hit, and the cause is found one level higher.
        var parent = record.Result.Parent;
        var cause = parent as LuMoveResultsGemPieceDestroyed ?? parent?.Parent as LuMoveResultsGemPieceDestroyed;
        var burst = cause?.DestroyedGemPiece;
        // Only these two records can react to a hit.
        bool isHit = parent is LuMoveResultsSquareHitByBurst && (record.DestroyedEvent is not null || record.DamagedEvent is not null);

        // A record of a hit waits whatever its cause is, while a destroyed or damaged piece needs
        // a cause tagged Burst. As this is tested before Superwild, a cause with both tags gives
        // its targets no tendril.
        if (record.HitByBurstEvent is not null || (isHit && burst?.HasTag(Tag.Burst) == true))
        {
            record.ProgressState = MatchProgressState.WaitingToHitByPowerup;
        }
        else if (isHit && burst?.HasTag(Tag.Superwild) == true && !burst.HasTag(Tag.CombinedBurst))
        {
            // The cause can't be null here, because burst was read from it.
            PrepareTendril(record, cause!);
            record.ProgressState = MatchProgressState.WaitingForTendril;
        }
        else if (parent is LuMoveResultsRevealed)
        {
            var cover = parent.Parent;
            // Without the null test, a missing cover would equal the empty DestroyedEvent or
            // CreatedEvent of an unrelated record.
            Await(record, other => cover is not null && (other.DestroyedEvent == cover || other.CreatedEvent == cover));
            record.ProgressState = MatchProgressState.WaitingToReveal;
        }
        else if (record.ChangedEvent is not null)
        {
            Await(record, other => other.DestroyedEvent == cause);
            record.ProgressState = MatchProgressState.WaitingToChange;
        }
        else if (record.StunnedEvent is null && GetMatchedGem(record) is { } matched)
        {
            // Stuns don't get here even if a match caused them, since ChooseStunState also has to
            // check whether their piece is hit.
            Await(record, other => other.DestroyedEvent == matched);
            record.ProgressState = MatchProgressState.WaitingForBasicMatch;
        }
        else if (record.CreatedEvent is not null)
        {
            record.ProgressState = MatchProgressState.WaitingToCreate;
        }
        else if (record.StunnedEvent is not null)
        {
            record.ProgressState = ChooseStunState(record, record.StunnedEvent);
        }
        else if (HasViews(record))
        {
            // StartDestroyed and StartDamage rely on PieceView. A record that fails the test keeps
            // the state NotStarted.
            if (record.DestroyedEvent is not null)
                StartDestroyed(record, record.DestroyedEvent);
            else
                StartDamage(record, record.DueTime);
        }
    }

    /// <summary>
    /// Stores the index of the first record that fits, or -1 if none does. The index is only valid
    /// as long as the order of _allMatches doesn't change.
    /// </summary>
    private void Await(MatchProgressData record, Predicate<MatchProgressData> isAwaited) =>
        record.IndexOfAwaitedProgressData = _allMatches.FindIndex(isAwaited);

    private static LuMoveResults? GetBasicMatch(MatchProgressData record) =>
        record.Result.GetStateEntryAncestor(LuMoveResultsStateEntry.Reason.BasicGemMatchConsequences);

    /// <summary>The gem whose match caused this record.</summary>
    private static LuMoveResultsGemPieceDestroyed? GetMatchedGem(MatchProgressData record) =>
        GetBasicMatch(record)?.Parent as LuMoveResultsGemPieceDestroyed;

    /// <summary>Waits for the record that stunned the piece, unless the piece is hit itself.</summary>
    private MatchProgressState ChooseStunState(MatchProgressData record, LuMoveResultsGemPieceStunned stunned)
    {
        // The loop goes on after it has found the awaited record, because a later one may still
        // show that the stunned piece itself is destroyed or damaged. The stun is then Done
        // without being shown.
        for (int i = 0; i < _allMatches.Count; i++)
        {
            var other = _allMatches[i];
            if (other.DestroyedEvent is null && other.DamagedEvent is null)
                continue;
            if (other.Result == stunned.Parent)
                record.IndexOfAwaitedProgressData = i;
            if (other.Piece == stunned.StunnedGemPiece)
                return MatchProgressState.Done;
        }
        return MatchProgressState.WaitingToStun;
    }

    /// <summary>
    /// Creates the tendril to a superwild's target. The tendrils arrive one after another, in a sweep that starts in the chosen
    /// direction.
    /// </summary>
    private void PrepareTendril(MatchProgressData record, LuMoveResultsGemPieceDestroyed superwild)
    {
        // Each target works out its own place in the sweep by counting the targets before it. They
        // are ordered by angle, and the nearer one comes first if the angles are about equal.
        var (angle, distance) = Aim(record, superwild.FinalPosition);
        int order = 0, others = 0;
        foreach (var other in _allMatches)
        {
            if (other == record || !IsTargetOf(other, superwild))
                continue;
            others++;
            var (otherAngle, otherDistance) = Aim(other, superwild.FinalPosition);
            if (otherAngle.IsNear(angle) ? otherDistance < distance : otherAngle < angle)
                order++;
        }
        // With three targets there are two others, so the step is 0.2 and the tendrils arrive at
        // 0.1, 0.3 and 0.5. A single target arrives at 0.1; the test for others avoids 0 times
        // infinity, which would be NaN.
        float arrival = FirstTendrilArrival + order * (others > 0 ? TendrilSpread / others : TendrilSpread);
        float start = superwild.TotalTime;
        // Set before the tendril is fetched, so the record has its times even if the method
        // returns early below.
        record.TendrilArrivalTime = start + arrival;
        record.TendrilLaunchDelay = start;

        var source = FindView(superwild.FinalPosition)?.GetViewForPiece(superwild.DestroyedGemPiece);
        ZoAssert.AssertIsNotNull(source?.TendrilPrefab, "Error: Superwild launched from a gem piece with no tendril prefab.");
        if (source?.TendrilPrefab is null || record.PieceView is null
            || ZoPrefabPoolManager.Take(source.TendrilPrefab, source.Transform).Get<LuSuperwildTendrilAnimator>() is not { } tendril)
        {
            ZoDebug.LogError("A superwild hits {0} without a tendril.", record.Square);
            return;
        }
        tendril.SetColor(superwild.DestroyedGemPiece.GetAllTags());
        record.Tendril = tendril;
        // A tendril from the pool may still have an increased speed.
        tendril.TravelSpeed = source.TendrilPrefab.Get<LuSuperwildTendrilAnimator>()!.TravelSpeed;
        record.TendrilSource = source.Transform.Position;
        record.TendrilDest = record.PieceView.Transform.Position;
        float travelTime = Vector3.Distance(record.TendrilSource, record.TendrilDest) / tendril.TravelSpeed;
        // The arrival is fixed, so either the launch or the speed has to adapt. For an arrival of
        // 0.3 and a travel time of 0.2, the tendril launches 0.1 late. For an arrival of 0.1 and a
        // travel time of 0.25, it launches at once and flies 2.5 times as fast.
        if (arrival > travelTime)
            record.TendrilLaunchDelay = start + arrival - travelTime;
        else
            tendril.TravelSpeed *= travelTime / arrival;
    }

    /// <summary>
    /// The burst is the grandparent of its targets, with one result in between. References are
    /// compared, so two superwilds in one move keep their targets apart.
    /// </summary>
    private static bool IsTargetOf(MatchProgressData record, LuMoveResultsGemPieceDestroyed burst) =>
        (record.DestroyedEvent is not null || record.DamagedEvent is not null) && record.Result.Parent?.Parent == burst;

    /// <summary>
    /// Returns a target's angle and distance, by which the sweep is sorted. Rows count downwards, as in the chosen angle.
    /// </summary>
    private (float Angle, float Distance) Aim(MatchProgressData target, ZoPointInt3d origin)
    {
        var way = target.Square - origin;
        float angle = MathF.Atan2(way.Y, way.X);
        // Moves directions before the starting angle to the end of the sweep. If it starts at 1, a
        // target at 0.5 counts as about 6.78 and comes after one at 2.
        if (angle < _controller.Logic.SuperwildTendrilAngle)
            angle += MathF.Tau;
        return (angle, MathF.Sqrt(way.X * way.X + way.Y * way.Y));
    }

    /// <summary>
    /// StartFiring has to run before the test of ProgressState, because it decides whether the
    /// piece must wait for its targets. StartMatching would overwrite ShootingTendrils and remove
    /// the superwild too early.
    /// </summary>
    private void StartDestroyed(MatchProgressData record, LuMoveResultsGemPieceDestroyed destroyed)
    {
        float delay = record.DueTime;
        if (destroyed.DestroyedGemPiece.HasTag(Tag.Tappable))
            StartFiring(record, destroyed, delay, waitsForCleanup: true);
        QueueRockets(destroyed, delay);
        RememberSource(record, destroyed);
        if (record.ProgressState != MatchProgressState.ShootingTendrils)
            StartMatching(record, destroyed, ChooseMatchedState(record, destroyed), delay);
    }

    /// <summary>Lights up the square of a burst that fires. A superwild stays until its last target has been hit.</summary>
    private void StartFiring(MatchProgressData record, LuMoveResultsGemPieceDestroyed destroyed, float delay, bool waitsForCleanup)
    {
        var piece = destroyed.DestroyedGemPiece;
        var square = _puzzleBoardView.GetSquareAnimator(destroyed.FinalPosition);
        bool isSuperwild = piece.HasTag(Tag.Superwild);
        square.StartState(isSuperwild ? LuBoardSquareAnimator.AnimationState.HitBySuperwild : LuBoardSquareAnimator.AnimationState.HitByBurst, delay).Forget();
        square.QueueState(LuBoardSquareAnimator.AnimationState.Visible);
        if (!isSuperwild || piece.HasTag(Tag.CombinedBurst))
            return;

        // Only a superwild without the tag CombinedBurst gets this far.
        record.PieceView!.StartStateForTopmostAnimator(PieceState.ShootingTendrils, piece, delay).Forget();
        // Finds the latest time at which a target is finished. If targets are due at 1.1 and 1.3
        // and each cleanup takes 0.2, the superwild waits until 1.5. Without a target the state
        // doesn't change, and StartDestroyed goes on to match the piece.
        float lastArrival = record.DueTime;
        foreach (var target in _allMatches)
        {
            // With waitsForCleanup, a target without a PieceView is skipped, because
            // GetHitCleanupLength needs that view.
            if (!IsTargetOf(target, destroyed) || target.Result.Parent is not LuMoveResultsSquareHitByBurst || (waitsForCleanup && target.PieceView is null))
                continue;
            lastArrival = MathF.Max(lastArrival, target.DueTime + (waitsForCleanup ? GetHitCleanupLength(target) : 0f));
            record.TendrilArrivalTime = lastArrival;
            record.ProgressState = MatchProgressState.ShootingTendrils;
        }
    }

    /// <summary>
    /// The cleanup is played either by the piece or by its group. If the piece's first animator has
    /// nothing for this state, the length comes from the group's animator.
    /// </summary>
    private static float GetHitCleanupLength(MatchProgressData target)
    {
        bool isPlayedByGroup = target.PieceView!.GetAnimator(0).IsEmpty(PieceState.HitBySuperwildCleanup);
        return isPlayedByGroup
            ? target.GemGroupView!.Animator.GetStateLength(LuGemGroupAnimator.AnimationState.HitBySuperwildCleanup)
            : target.PieceView.GetStateDuration(PieceState.HitBySuperwildCleanup);
    }

    /// <summary>
    /// Chooses the state in which a piece shows that it is matched. Pieces that only help a burst may not show anything.
    /// </summary>
    private static PieceState? ChooseMatchedState(MatchProgressData record, LuMoveResultsGemPieceDestroyed destroyed)
    {
        // The lock is tested first, so a locked piece shows its state even if it makes a burst and
        // would otherwise show nothing.
        if (record.PieceView!.HasStateInAnyAnimator(PieceState.CoveringLock))
            return PieceState.FullyMatchedInLock;
        return destroyed.MakesBurst && record.PieceView.SkipMatchingForBursts ? null : PieceState.FullyMatched;
    }

    /// <summary>
    /// A null state only omits the matched animation. The fill meter, the score and the change to
    /// Matching still follow, so Match can take over the record.
    /// </summary>
    private void StartMatching(MatchProgressData record, LuMoveResultsGemPieceDestroyed destroyed, PieceState? state, float delay)
    {
        var view = record.PieceView!;
        float blowDelay = GetBlowDelay(destroyed);
        view.EnableHit(0);
        if (state is not null)
            view.StartMatched(state.Value, destroyed.DestroyedGemPiece, delay, blowDelay);
        view.UpdateFillMeter(1f, delay);
        // The score waits for the blow as well, so it doesn't appear before the piece breaks.
        _controller.AddScoreFlash(destroyed.ScoreGained, view.Transform.Position, delay + blowDelay, fromGoal: false);
        record.ProgressState = MatchProgressState.Matching;
    }

    /// <summary>
    /// Returns the delay of the blow. A match breaks outwards from the shot, and a superwild's targets break outwards from the
    /// superwild.
    /// </summary>
    private float GetBlowDelay(LuMoveResultsGemPieceDestroyed destroyed)
    {
        // A superwild as the cause takes priority over the shot. If there is neither, all distance
        // is ignored and the blow comes at once.
        var cause = destroyed.Parent?.Parent as LuMoveResultsGemPieceDestroyed;
        if ((cause?.DestroyedGemPiece.HasTag(Tag.Superwild) == true ? cause.FinalPosition : _shot) is not { } origin)
            return 0f;
        var way = destroyed.FinalPosition - origin;
        return MathF.Min(MathF.Sqrt(way.X * way.X + way.Y * way.Y) * BlowSecondsPerSquare, LongestBlow);
    }

    private static void StartDamage(MatchProgressData record, float delay)
    {
        var damaged = record.DamagedEvent!;
        var view = record.PieceView!;
        view.EnableHit(damaged.InitialExtraHits);
        view.GetAnimator(damaged.InitialExtraHits).StartState(PieceState.Damaged, delay).Forget();
        float most = damaged.DestroyedGemPiece.MaxExtraHits;
        // The divisor is one more than the maximum, so damage alone never fills the meter. With a
        // maximum of 3, 2 hits left give 0.25 and 0 left give 0.75; StartMatching sets the final
        // 1.
        view.UpdateFillMeter((most - damaged.FinalExtraHits) / (most + 1f), delay);
        // The colors change only if the tags from before and after the damage are both known.
        if (damaged is { InitialTags: { } initialTags, FinalTags: { } finalTags })
            view.UpdateColors(initialTags, finalTags, delay);
        record.GemGroupView?.SetSortingLayer(LuGemGroupView.FlyingLayer);
        record.ProgressState = MatchProgressState.BeingDamaged;
    }

    /// <summary>
    /// Does nothing without a rollup dialog. The group and its piece are added in the same call, so
    /// keep the two additions together.
    /// </summary>
    private void RememberSource(MatchProgressData record, LuMoveResultsGemPieceDestroyed destroyed)
    {
        if (_rollupDialog is null || record.GemGroupView is null || !destroyed.DestroyedGemPiece.HasTag(Tag.Tappable))
            return;
        _sourceGroups.Add(record.GemGroupView);
        _sourcePieces.Add(destroyed.DestroyedGemPiece);
    }
}
