/*
 * Animates the phases in which ice, lava or vines create pieces or add hits to them. Spread walks
 * through the results once without waiting and passes created pieces to ShowNewLava or
 * ShowNewCover and tougher ones to Strengthen, along with an animation for the piece that caused
 * it. What the phase must wait for goes through Await; burning pieces and covered hits go through
 * RunBeside and may outlast the phase. Some other animations are simply left to run.
 */
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using static Lumbrel.Presentation.LuGemPieceAnimator;
using Reason = Lumbrel.Rules.LuMoveResultsStateEntry.Reason;

namespace Lumbrel.Flow;

/// <summary>Shows ice, lava and vines that spread or get tougher.</summary>
public sealed partial class LuStateRunningPostMoveActions
{
    private void Spread(LuMoveResultsStateEntry phase)
    {
        bool isLava = phase.Initiator is Reason.LavaMaker or Reason.SpreadLava;
        // Vines are neither lava nor awaited, so they share the cover animation with ice but don't
        // hold up the phase with it.
        bool isAwaited = phase.Initiator is Reason.IceMaker or Reason.SpreadIce;
        foreach (var result in phase.GetFlattenedResultTree())
        {
            if (result is LuMoveResultsGemPieceCreated created)
            {
                AnimateContributor(created.ContributingPieces, created.DeltaTime);
                if (isLava)
                    ShowNewLava(created);
                else
                    ShowNewCover(created, isAwaited);
            }
            else if (result is LuMoveResultsGemPieceStrengthened strengthened)
            {
                Strengthen(strengthened, isAwaited);
                AnimateContributor(strengthened.ContributingPieces, strengthened.DeltaTime);
            }
        }
    }

    /// <summary>Shows only once per phase that a piece spreads, however many squares it reaches.</summary>
    private void AnimateContributor(List<LuGemPiece>? contributingPieces, float delay)
    {
        // The first contributor stands for the whole list; a null or empty list shows nothing. If
        // one maker reaches three squares, the first call starts the animation and the next two
        // find it already acting. A piece still in its Created state isn't interrupted either,
        // which matters when overlapping phases let new pieces spread at once.
        if (contributingPieces is not [var piece, ..] || _puzzleBoardView.GetViewForGemPiece(piece) is not { } view
            || view.HasStateInAnyAnimator(AnimationState.ActingBetweenTurns) || view.HasStateInAnyAnimator(AnimationState.Created))
        {
            return;
        }
        Await(view.StartStateForTopmostAnimator(AnimationState.ActingBetweenTurns, piece, delay));
        view.QueueStateForTopmostAnimator(AnimationState.IdleBoard, piece);
    }

    /// <summary>Shows ice or vines that grow over the pieces of a square.</summary>
    private void ShowNewCover(LuMoveResultsGemPieceCreated created, bool isAwaited)
    {
        if (RenderWithNewPiece(created) is not { } view)
            return;
        Show(view.StartStateForTopmostAnimator(AnimationState.Created, created.CreatedPiece, created.DeltaTime), isAwaited);

        // Otherwise the piece would always count as new and wouldn't show when it spreads.
        view.QueueStateForTopmostAnimator(AnimationState.IdleBoard, created.CreatedPiece);
    }

    /// <summary>
    /// Either adds the animation to what the phase waits for, or lets it run with nobody waiting.
    /// </summary>
    private void Show(ZoYieldInstruction animation, bool isAwaited)
    {
        if (isAwaited)
            Await(animation);
        else
            animation.Forget();
    }

    /// <summary>
    /// Returns the view of the new piece, or null if none is found. A square without a group view
    /// gets one for the whole owner group; an existing one is rendered again with the added piece.
    /// </summary>
    private LuGemPieceView? RenderWithNewPiece(LuMoveResultsGemPieceCreated created)
    {
        if (_puzzleBoardView.GetViewForPosition(created.InitialPosition) is not { } group)
        {
            _puzzleBoardView.AddGem(created.OwnerGroup, created.InitialPosition);
            return _puzzleBoardView.GetViewForPosition(created.InitialPosition)?.GetViewForPiece(created.CreatedPiece);
        }
        group.RenderGem(created.OwnerGroup);
        // Puts the whole group at rest first. The caller starts the new piece's Created state
        // afterwards; in the opposite order this loop would override it.
        foreach (var piece in group.PieceViews)
            piece.StartStateForAllAnimators(AnimationState.IdleBoard, 0f).Forget();
        return group.GetViewForPiece(created.CreatedPiece);
    }

    /// <summary>Shows lava that takes over a whole square. The old pieces burn below it.</summary>
    private void ShowNewLava(LuMoveResultsGemPieceCreated created)
    {
        var covered = _puzzleBoardView.GetViewForPosition(created.InitialPosition);
        if (covered is not null)
        {
            // The old view gives up its square but stays visible as a fake gem, because the lava's
            // view needs that position while the old pieces are still burning.
            _puzzleBoardView.DetachGemAt(created.InitialPosition);
            _puzzleBoardView.AddFakeGemView(covered);
        }
        _puzzleBoardView.AddGem(created.OwnerGroup, created.InitialPosition);
        var lava = _puzzleBoardView.GetViewForPosition(created.InitialPosition)!;
        var view = lava.GetViewForPieceIndex(0);
        Await(view.StartStateForAllAnimators(AnimationState.Created, 0f));
        view.QueueStateForAllAnimators(AnimationState.IdleBoard);
        view.SetSkins(created.CreatedPiece);
        if (covered is null)
            return;
        // Lifts the lava above the burning pieces. CoverAndDestroy lowers it again, so this is
        // done only when there is something to cover.
        lava.SetSortingLayer(LuGemGroupView.FlyingLayer);
        RunBeside(() => CoverAndDestroy(covered, lava), "Cover and Destroy");
    }

    /// <summary>
    /// The pieces start burning together, and the combined instruction ends when the burning is
    /// over. A group without pieces passes straight through, and the count check then keeps index 0
    /// from being requested. The group is handed over with its first piece so that it is destroyed
    /// too.
    /// </summary>
    private static IEnumerator<ZoYieldInstruction> CoverAndDestroy(LuGemGroupView covered, LuGemGroupView lava)
    {
        var allDestroyed = ZoYield.ContinueImmediately;
        foreach (var piece in covered.PieceViews)
            allDestroyed = allDestroyed.Then(piece.StartStateForAllAnimators(AnimationState.DestroyedByLava, 0f));
        yield return allDestroyed;
        if (covered.GetNumberOfPieces() > 0)
            covered.GetViewForPieceIndex(0).DelayedDestroy(covered, minimumDelay: 0f);
        lava.SetSortingLayer(LuGemGroupView.RestingLayer);
        yield return ZoYield.Continue;
    }

    /// <summary>
    /// Each number of extra hits has its own animator in the view. Going from 1 to 2, the animator
    /// for 1 plays Covered while the one for 2 is enabled and plays Created. Without a view for the
    /// square or the piece, nothing is shown.
    /// </summary>
    private void Strengthen(LuMoveResultsGemPieceStrengthened strengthened, bool isAwaited)
    {
        if (_puzzleBoardView.GetViewForPosition(strengthened.InitialPosition)?.GetViewForPiece(strengthened.AffectedPiece) is not { } view)
            return;
        int coveredHit = strengthened.InitialExtraHits;
        RunBeside(() => PlayCoveredAndDeactivate(view, coveredHit), "Play covered and deactivate");
        view.EnableHit(strengthened.FinalExtraHits);
        var animator = view.GetAnimator(strengthened.FinalExtraHits);
        Show(animator.StartState(AnimationState.Created, strengthened.DeltaTime), isAwaited);
        animator.QueueState(AnimationState.IdleBoard);
    }

    /// <summary>
    /// The old hit stays enabled until it is fully covered, or a gap would show while the new one
    /// is still growing. Views that don't hide unused damage frames keep it enabled.
    /// </summary>
    private static IEnumerator<ZoYieldInstruction> PlayCoveredAndDeactivate(LuGemPieceView view, int coveredHit)
    {
        yield return view.GetAnimator(coveredHit).StartState(AnimationState.Covered, 0f);
        if (view.HideUnusedDamageFrames)
            view.DisableHit(coveredHit);
    }
}
