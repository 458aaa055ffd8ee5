/*
 * Plays the frog and chomper phases on the board. HopFrogs and SpawnFrogs are coroutines that step
 * through a phase's results at their scheduled times and start a hop for a result, while
 * RunChompers handles its phase in a single pass. A hop moves the piece's animator through the air
 * on the flying layer, and a small follow-up coroutine tidies up once the matching animation state
 * has ended. Those follow-ups are passed to Await, so the phase ends only after the hops and bites
 * do. Piece views are moved between groups here, so a view must be detached or attached before its
 * old group is removed.
 */
using System.Linq;
using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using static Lumbrel.Presentation.LuGemPieceAnimator;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Flow;

/// <summary>Shows frogs that hop or arrive and chompers that eat.</summary>
public sealed partial class LuStateRunningPostMoveActions
{
    /// <summary>Frogs hop over power-ups.</summary>
    private static readonly LuGemFilter _isPowerup = LuGemFilter.RequireTag(Tag.Tappable);

    /// <summary>
    /// A hop is recorded as two results for the same piece: destroyed in the old square and created
    /// in the new one. A destroyed frog with no created partner has left the board. The coroutine
    /// ends when the last hop has started, not when it has landed; the landing is awaited through
    /// the phase.
    /// </summary>
    private IEnumerator<ZoYieldInstruction> HopFrogs(LuMoveResultsStateEntry phase)
    {
        var results = phase.GetFlattenedResultTree();
        var lap = Lap.Start();
        foreach (var left in results.OfType<LuMoveResultsGemPieceDestroyed>())
        {
            // TotalTime counts from the start of the phase, so the time already spent is
            // subtracted. With results at 0.2 and 0.5, the waits are about 0.2 and then 0.3
            // seconds.
            yield return ZoYield.WaitForSeconds(left.TotalTime - lap.Now);
            if (results.OfType<LuMoveResultsGemPieceCreated>().FirstOrDefault(created => created.CreatedPiece == left.DestroyedGemPiece) is { } arrived)
                HopTo(left, arrived);
            else
                HopOff(left);
        }
    }

    private void HopTo(LuMoveResultsGemPieceDestroyed left, LuMoveResultsGemPieceCreated arrived)
    {
        var frog = left.DestroyedGemPiece;
        // The three views are looked up before anything is changed, so a missing one leaves the
        // board views as they were.
        if (_puzzleBoardView.GetViewForPosition(left.FinalPosition) is not { } oldGroup || oldGroup.GetViewForPiece(frog) is not { } view
            || _puzzleBoardView.GetViewForPosition(arrived.InitialPosition) is not { } newGroup)
        {
            return;
        }
        oldGroup.DetachPieceView(frog);
        // The index comes from the rules, but the view group may hold fewer pieces at this moment.
        // Index 2 in a group with one view becomes 1, which puts the frog on top.
        newGroup.AttachPieceView(view, frog, Math.Min(arrived.IndexInGroup, newGroup.GetNumberOfPieces()));
        newGroup.SetNameForPosition("Board", arrived.InitialPosition);
        // Pieces that the frog sat on or under keep their group; only an emptied group is removed.
        if (oldGroup.GetNumberOfPieces() == 0)
            _puzzleBoardView.RemoveGemAt(left.FinalPosition);

        var animator = view.GetAnimator(frog.ExtraHits);
        // The hop lasts as long as the animation state started below, so that the movement and the
        // animation end together.
        animator.Hop(
            _puzzleBoardView.GetAlignerForPoint(left.FinalPosition), _puzzleBoardView.GetAlignerForPoint(arrived.InitialPosition),
            view.GetStateDuration(AnimationState.ActingBetweenTurns));
        view.SetSortingLayer(LuGemGroupView.FlyingLayer);
        Await(ZoYield.WaitForLoop(() => HopUpAndSetLayer(view, animator), "Hop up and set layer", stepImmediately: true));
    }

    /// <summary>
    /// Runs up to its first wait at once, so the state starts along with the hop. The position
    /// reset has to come after that wait, or the frog would jump to its new square before the hop
    /// was seen.
    /// </summary>
    private static IEnumerator<ZoYieldInstruction> HopUpAndSetLayer(LuGemPieceView view, LuGemPieceAnimator animator)
    {
        yield return view.StartStateForAllAnimators(AnimationState.ActingBetweenTurns, 0f);
        view.QueueStateForAllAnimators(AnimationState.IdleBoard);
        view.SetSortingLayer(LuGemGroupView.RestingLayer);

        // During the hop only the animator moved, not the view. Now all three are placed in the new square.
        view.CachedTransform.LocalPosition = Vector3.Zero;
        if (view.ChildRoot.Children is [var below, ..])
            below.LocalPosition = Vector3.Zero;
        animator.Transform.LocalPosition = Vector3.Zero;
    }

    /// <summary>The frog leaves the board at the top or stops at the first obstacle.</summary>
    private void HopOff(LuMoveResultsGemPieceDestroyed left)
    {
        var frog = left.DestroyedGemPiece;
        if (_puzzleBoardView.GetViewForPosition(left.FinalPosition) is not { } group || group.GetViewForPiece(frog) is not { } view)
            return;
        var position = left.FinalPosition;
        // Looks upwards from the square above the frog. From row 3 with an obstacle in row 1, row
        // 2 is passed and the target is row 1, the obstacle's own square. With nothing in the way
        // the loop ends at -1, one row above the board.
        int row = position.Y - 1;
        while (row >= 0 && !IsBlocked(position.X, row))
            row--;
        view.GetAnimator(frog.ExtraHits).Hop(
            _puzzleBoardView.GetAlignerForPoint(position), _puzzleBoardView.GetAlignerForPoint(new ZoPointInt2d(position.X, row)),
            view.GetStateDuration(AnimationState.ActingBetweenTurns));
        // The view has to leave its group first, or removing the emptied group would take the frog
        // away in mid-hop.
        group.DetachPieceView(frog);
        if (group.GetNumberOfPieces() == 0)
            _puzzleBoardView.RemoveGemAt(position);
        view.SetSortingLayer(LuGemGroupView.FlyingLayer);
        Await(ZoYield.WaitForLoop(() => HopOffAndDestroy(view), "Hop off and destroy", stepImmediately: true));
    }

    /// <summary>
    /// The view no longer belongs to a group, so no group is passed on for destruction. It is
    /// destroyed only after its Destroyed state has ended.
    /// </summary>
    private static IEnumerator<ZoYieldInstruction> HopOffAndDestroy(LuGemPieceView view)
    {
        yield return view.StartStateForAllAnimators(AnimationState.Destroyed, 0f);
        view.DelayedDestroy(groupToDestroy: null, minimumDelay: 0f);
    }

    private IEnumerator<ZoYieldInstruction> SpawnFrogs(LuMoveResultsStateEntry phase)
    {
        var lap = Lap.Start();
        foreach (var arrived in phase.GetFlattenedResultTree().OfType<LuMoveResultsGemPieceCreated>())
        {
            yield return ZoYield.WaitForSeconds(arrived.TotalTime - lap.Now);
            HopIn(arrived);
        }
    }

    /// <summary>The frog comes from below, starting at the first obstacle or below the board.</summary>
    private void HopIn(LuMoveResultsGemPieceCreated arrived)
    {
        // A frog joins a group that already has a view in its square; without one, nothing is
        // shown.
        if (_puzzleBoardView.GetViewForPosition(arrived.InitialPosition) is not { } group)
            return;
        var frog = arrived.CreatedPiece;
        group.AttachNewPieceView(frog, arrived.OwnerGroup, Math.Min(arrived.IndexInGroup, group.GetNumberOfPieces()));
        var view = group.GetViewForPiece(frog)!;
        view.Object.Active = true;
        view.SetSkins(frog);
        view.SetSortingLayer(LuGemGroupView.FlyingLayer);

        var position = arrived.InitialPosition;
        // Counts the rows from the frog's square down to the starting point. On a board 8 rows
        // high, a frog for row 5 with free squares below gets 3, which means row 8, just below the
        // board. With an obstacle in row 6 it stays 1.
        int way = 1;
        while (position.Y + way < Logic.Board.Dimensions.Y && !IsBlocked(position.X, position.Y + way))
            way++;
        // The distance between two neighbouring rows, from which the start is extrapolated even
        // when it lies outside the board.
        var rowStep = _puzzleBoardView.GetAlignerForPoint(new ZoPointInt2d(0, 1)) - _puzzleBoardView.GetAlignerForPoint(ZoPointInt2d.Zero);
        var destination = _puzzleBoardView.GetAlignerForPoint(position);
        var animator = view.GetAnimator(frog.ExtraHits);
        // Only the animator is moved to the start. The view already sits in its group, so nothing
        // has to be reattached on landing.
        animator.Transform.Position = destination + rowStep * way;
        animator.Hop(animator.Transform.Position, destination, view.GetStateDuration(AnimationState.Created));
        Await(ZoYield.WaitForLoop(() => HopInAndSetLayer(view), "Hop in and set layer", stepImmediately: true));
    }

    private static IEnumerator<ZoYieldInstruction> HopInAndSetLayer(LuGemPieceView view)
    {
        yield return view.StartStateForAllAnimators(AnimationState.Created, 0f);
        view.SetSortingLayer(LuGemGroupView.RestingLayer);
    }

    /// <summary>
    /// Empty squares and squares whose topmost piece is a power-up let frogs pass. This asks the
    /// rules' board at layer 0, not the views, so animations still running don't affect it.
    /// </summary>
    private bool IsBlocked(int x, int y) => Logic.Board.GetGemAt(x, y, 0) is { } gem && !_isPowerup.Matches(gem.GetTopmostPiece());

    /// <summary>
    /// An activation is either a bite or a step of the countdown. A countdown is shown only when it
    /// reaches 0, when the chomper gets ready; with 2 turns left, for example, nothing is played.
    /// </summary>
    private void RunChompers(LuMoveResultsStateEntry phase)
    {
        foreach (var activating in phase.GetResultingActions<LuMoveResultsGemPieceActivating>())
        {
            if (_puzzleBoardView.GetViewForPosition(activating.InitialPosition) is not { } group)
                continue;
            var chomper = activating.AffectedPiece;
            var view = group.GetViewForPieceIndex(0);
            if (activating.Initiator == LuMoveResultsGemPieceActivating.Reason.Chomping)
            {
                Chomp(activating, group, view);
            }
            else if (chomper.TimeUntilAction == 0)
            {
                Await(view.StartStateForTopmostAnimator(AnimationState.GettingReady, chomper, 0f));
                view.QueueStateForTopmostAnimator(AnimationState.Ready, chomper);
            }
        }
    }

    /// <summary>Eaten pieces stay attached to the chomper until it has swallowed them.</summary>
    private void Chomp(LuMoveResultsGemPieceActivating chomping, LuGemGroupView group, LuGemPieceView view)
    {
        // The meal lies in the same column and row as the chomper's position, but in layer 0.
        var eaten = chomping.InitialPosition with { Z = 0 };
        if (_puzzleBoardView.GetViewForPosition(eaten) is { } eatenView)
            group.AttachPiecesFromGroupView(eatenView);
        // Must follow the attaching above, so that the eaten views already belong to the chomper's
        // group when their square is cleared.
        _puzzleBoardView.RemoveGemAt(eaten);
        var (chomper, owner) = (chomping.AffectedPiece, chomping.OwnerGroup);
        Await(ZoYield.WaitForLoop(
            StartLoop(() => ChompAndDestroy(chomper, view, owner, group), "ChompAndDestroy", immediateFirstStep: true, ZoLoopPhase.Update)));
    }

    /// <summary>
    /// The chomper's own pieces come first in the group and the eaten ones after them. With 1 own
    /// piece and 3 views, indexes 2 and 1 are removed and 0 stays. Going backwards keeps the
    /// remaining indexes valid during removal.
    /// </summary>
    private static IEnumerator<ZoYieldInstruction> ChompAndDestroy(LuGemPiece chomper, LuGemPieceView view, LuGemGroup owner, LuGemGroupView group)
    {
        yield return view.StartStateForTopmostAnimator(AnimationState.ActingBetweenTurns, chomper, 0f);
        for (int i = group.GetNumberOfPieces() - 1; i >= owner.GetPieceCount(); i--)
            group.RemovePieceView(group.GetViewForPieceIndex(i));
        bool isReady = chomper.TimeUntilAction == 0;
        // Not waited for: the phase may go on once the meal is swallowed, while the chomper
        // returns to its resting pose.
        view.StartStateForTopmostAnimator(isReady ? AnimationState.ReturningToReady : AnimationState.ReturningToIdleBoard, chomper, 0f).Forget();
        view.QueueStateForTopmostAnimator(isReady ? AnimationState.Ready : AnimationState.IdleBoard, chomper);
    }
}
