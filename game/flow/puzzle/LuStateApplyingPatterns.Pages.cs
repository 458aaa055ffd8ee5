using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using PageState = Lumbrel.Presentation.LuGemPiecePageAnimator.AnimationState;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Flow;

/// <summary>Turns the board's squares over like tiles, sets up the new pieces, and shows which bursts remain.</summary>
public sealed partial class LuStateApplyingPatterns
{
    /// <summary>Below a new piece by less than a layer, so that it covers the old ones.</summary>
    private const int CoveredOrder = -1000;

    // In seconds after the wave has arrived: when a new piece begins to cover those below it, when they can't be seen any more, when
    // only the edge of a square is visible, and when new pieces come with a square that turns.
    private const float TimeToCover = 0.1f, TimeUntilCovered = 0.25f, TimeToTurnAway = 0.11f, TimeToTurnUp = 0.06f;

    private readonly HashSet<ZoPointInt3d> _turningSquares = [];
    private bool _hasShownBursts;

    private void TurnSquare(ZoPointInt3d position, PageWave wave)
    {
        if (wave.Time <= 0f || position.Z != 0 || _puzzleBoardView.GetSquareAnimator(position).TurnAnimator is not { } square)
            return;
        _turningSquares.Add(position);
        square.AudioClip.Play();
        square.StartAnimation(startDelay: 0f).Forget();
        square.CurrentAnimation.SetSpeed(wave.Speed);
        wave.Join(square, position);
    }

    /// <summary>Shows new pieces in a group. What they will hide stays visible until they cover it.</summary>
    private void AddPieces(LuGemGroupView shown, LuGemGroup gem, ZoPointInt3d position, PageWave wave)
    {
        if (wave.Time <= 0f)
        {
            shown.RenderGem(gem);
            return;
        }
        var covered = _puzzleBoardView.CreateFakeGemView(new LuGemGroup(), position);
        covered.AttachPiecesFromGroupView(shown);
        shown.RenderGem(gem);
        if (LooksAsBefore(gem, 0) || shown.GetViewForPiece(covered.GetPiece(0)) is not { } old || !IsHidden(shown, old))
        {
            covered.ClearPieceViews();
            ZoPrefabPoolManager.Release(covered.Object);
            return;
        }
        covered.SetSortOrderOffset(CoveredOrder);
        foreach (var piece in covered.PieceViews)
            piece.StartStateForAllAnimators(PieceState.Covered, wave.GetDelay(position, TimeToCover)).Forget();
        covered.GetViewForPieceIndex(0).DelayedDestroy(covered, wave.GetDelay(position, TimeUntilCovered));
    }

    private void SetUpPieces(List<LuMoveResults> records, PageWave wave)
    {
        foreach (var record in records)
        {
            if (record is not LuMoveResultsGemPieceCreated created
                || _puzzleBoardView.GetViewForGemAt(created.InitialPosition, created.OwnerGroup) is not { } group
                || group.GetViewForPiece(created.CreatedPiece) is not { } piece)
                continue;
            float time = _turningSquares.Contains(created.InitialPosition) ? TimeToTurnUp : 0f;
            if (!IsHidden(group, piece) && !LooksAsBefore(created.OwnerGroup, created.OwnerGroup.Pieces.IndexOf(created.CreatedPiece)))
                piece.PageAnimator?.Play(PageState.SettingUp, wave.GetDelay(created.InitialPosition, time), wave.Speed);
        }
        _turningSquares.Clear();
    }

    /// <summary>Bursts that the pattern leaves alone hop once per page, so that the player sees that they remain.</summary>
    private void ShowRemainingBursts(List<LuMoveResults> records, PageWave wave)
    {
        if (_hasShownBursts)
            return;
        _hasShownBursts = true;
        for (int x = 0; x < _puzzleBoardView.Dimensions.X; x++)
        {
            for (int y = 0; y < _puzzleBoardView.Dimensions.Y; y++)
            {
                foreach (var entry in _puzzleBoardView.GetGemsInSquare(x, y))
                {
                    var position = new ZoPointInt3d(x, y, entry.Z);
                    if (entry.Gem.IsTopmost(Tag.Burst) && !records.Exists(record => IsAt(record, position)))
                        entry.View.GetViewForPieceIndex(0).PageAnimator?.Play(PageState.Staying, wave.GetDelay(position), wave.Speed);
                }
            }
        }
    }

    private static bool IsAt(LuMoveResults record, ZoPointInt3d position) =>
        (record is LuMoveResultsGemPieceDestroyed destroyed && destroyed.FinalPosition == position)
        || (record is LuMoveResultsGemPieceCreated created && created.InitialPosition == position);

    /// <summary>Whether a new piece lies on one like it, such as a crate on a crate. For the player, it was there before.</summary>
    private static bool LooksAsBefore(LuGemGroup gem, int index) =>
        index + 1 < gem.GetPieceCount() && gem.GetPieceAt(index) is var piece && gem.GetPieceAt(index + 1) is var below
        && piece.GetAllTags() == below.GetAllTags() && piece.ExtraHits == below.ExtraHits;

    /// <summary>Whether another piece of the group contains this one.</summary>
    private static bool IsHidden(LuGemGroupView group, LuGemPieceView piece)
    {
        foreach (var above in group.PieceViews)
        {
            if (above == piece)
                return false;
            if (above.HidesBelow)
                return true;
        }
        return false;
    }

    /// <summary>
    /// The wave that runs over the board from its upper left corner, one diagonal after another. Its clips all begin by waiting for
    /// the last square, and the others skip a part of that.
    /// </summary>
    /// <param name="Size">The number of columns and rows.</param>
    /// <param name="Time">The duration in seconds. Without a time nothing moves.</param>
    private readonly record struct PageWave(ZoPointInt2d Size, float Time)
    {
        /// <summary>The length of the clips, and the wait at their beginning.</summary>
        private const float ClipLength = 0.5f, LongestWait = 0.24f;

        public float Speed => ClipLength / Time;

        /// <summary>Returns the time in seconds until the wave arrives, or until a moment after that in a clip.</summary>
        public float GetDelay(ZoPointInt3d position, float clipTime = 0f) => (GetWait(position) + clipTime) / Speed;

        /// <summary>Advances the animation that has just started to the time for this position.</summary>
        public void Join(ZoPlayableAnimator animator, ZoPointInt3d position)
        {
            if (Time > 0f && animator.IsAnimating)
                animator.SetActiveAnimationTime(LongestWait - GetWait(position));
        }

        private float GetWait(ZoPointInt3d position) => LongestWait * (position.X + position.Y) / Math.Max(1, Size.X + Size.Y - 2);
    }
}
