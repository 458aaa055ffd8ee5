using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using static Lumbrel.Presentation.LuGemPieceAnimator;
using MoveType = Lumbrel.Rules.LuGameLogic.MoveType;
using SpringState = Lumbrel.Presentation.LuReelSpringController.SpringState;

namespace Lumbrel.Flow;

/// <summary>
/// Shows what a shot would do while the player aims: its reel pulls back, a guide points the way, and the pieces that it would
/// match shake.
/// </summary>
internal sealed class LuMovePreview(LuGameLogic logic, LuBoardView board, LuReelView reels)
{
    // The shaking views, each with the piece that it shows.
    private readonly List<(LuGemPieceView View, LuGemPiece Piece)> _shaking = [];

    private bool _isShowing;

    /// <summary>The square at which a release would shoot.</summary>
    public ZoPointInt2d? Target { get; private set; }

    /// <summary>Whether the pieces that a shot would match are shaking.</summary>
    public bool ShowsMatch => _shaking.Count > 0;

    /// <summary>Leaves the last target for another. At first only the new one's reel reacts.</summary>
    public void Aim(ZoPointInt2d target)
    {
        Drop();
        Target = target;
        if (UsesGem(target))
            SetSpring(target, SpringState.PullingBack);
    }

    public void Show()
    {
        if (Target is not { } target || !UsesGem(target))
            return;
        if (logic.GetMoveType(target) == MoveType.ShootGem)
            ShakeMatch(target);
        if (reels.GetViewForPosition(target.X, 0, 0) is { } gem)
            reels.PlacementGuide.SetPosition(gem.CachedTransform, board.GetAlignerForPoint(target));
        reels.PlacementGuide.Show();
        _isShowing = true;
    }

    /// <summary>Ends the preview, except for the reel. The returned instruction is done when the pieces are at rest.</summary>
    public ZoYieldInstruction Stop()
    {
        var allAtRest = ZoYield.ContinueImmediately;
        if (!_isShowing)
            return allAtRest;
        foreach (var (view, piece) in _shaking)
        {
            allAtRest += view.StartStateForTopmostAnimator(AnimationState.ShowingPotentialMatchCleanup, piece, 0f);
            view.QueueStateForTopmostAnimator(AnimationState.IdleBoard, piece);
        }
        _shaking.Clear();
        reels.PlacementGuide.Hide();
        _isShowing = false;
        return allAtRest;
    }

    /// <summary>Leaves the target without a move.</summary>
    public void Drop()
    {
        Stop().Forget();
        if (Target is { } target && UsesGem(target))
            SetSpring(target, SpringState.Loaded);
        Target = null;
    }

    private void SetSpring(ZoPointInt2d target, SpringState state) => reels.GetSpringControllerAt(target.X)?.SetSpringState(state);

    /// <summary>Whether there is a gem to aim with, even if the shot isn't legal. Power-ups that fire when tapped need none.</summary>
    private bool UsesGem(ZoPointInt2d target)
    {
        switch (logic.GetMoveType(target))
        {
            case MoveType.ShootGem:
                return true;
            case MoveType.TriggerTappable:
                return false;
            default:
                using (var refusal = logic.GetIllegalPlayReason(target))
                    return refusal is LuMoveResultsFalseMove { Initiator: not LuMoveResultsFalseMove.Reason.NoGemToShoot };
        }
    }

    private void ShakeMatch(ZoPointInt2d target)
    {
        foreach (var point in logic.GeneratePotentialMatch(target, logic.Reels.GetGemAt(target.X, 0, 0), bypassCache: false))
        {
            if (point.GemGroup is { } gem && board.GetViewForGem(gem) is { } view)
                Shake(gem, view);
        }
        if (logic.Board.GetGemAt(target.X, target.Y, 0) is { } covered && board.GetViewForPosition(target.X, target.Y, 0) is { } coveredView)
            Shake(covered, coveredView, reels.GetViewForPosition(target.X, 0, 0)?.GetViewForPieceIndex(0));
    }

    /// <param name="shot">The gem that would replace this one.</param>
    private void Shake(LuGemGroup gem, LuGemGroupView view, LuGemPieceView? shot = null)
    {
        for (int i = 0; i < gem.GetPieceCount(); i++)
        {
            var (pieceView, piece) = (view.GetViewForPieceIndex(i), gem.GetPieceAt(i));
            if (_shaking.Contains((pieceView, piece)))
                continue;
            pieceView.PrepareAim(piece, shot);
            pieceView.StartStateForTopmostAnimator(AnimationState.ShowingPotentialMatch, piece, 0f).Forget();
            _shaking.Add((pieceView, piece));
        }
    }
}
