using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using MoveType = Lumbrel.Rules.LuGameLogic.MoveType;
using SquareState = Lumbrel.Presentation.LuBoardSquareAnimator.AnimationState;

namespace Lumbrel.Flow;

/// <summary>Runs after a press on a reel. The finger aims at that reel's column wherever it moves, and a release shoots.</summary>
public sealed class LuStateShowingPotentialMoveFromReel : LuStatePuzzleBase
{
    public const string Name = "Showing potential Move from reel";

    /// <summary>The minimum distance between finger and reel at which the guide is shown.</summary>
    private const float LeastGuideLength = 0.35f;

    private LuMovePreview _preview = null!;
    private int _pinnedColumn;
    private Vector3 _mousePosition;
    private bool _placementGuideVisible;
    private bool _isColumnMarked = true;

    /// <summary>Whether the column stays marked after the release, as it does after a tap. The next tap removes the marks.</summary>
    private bool _keepsMarks;

    private LuBoardSquareAnimator? TargetSquare => _preview.Target is { } target ? _puzzleBoardView.GetSquareAnimator(target.X, target.Y, 0) : null;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        var answer = base.DoStart(prevStateName, dataFromPrevState);
        _pinnedColumn = (int)dataFromPrevState!;
        _preview = new LuMovePreview(Logic, _puzzleBoardView, _puzzleReelView);
        _mousePosition = GetPointer();
        _puzzleBoardView.EnableButtons(); // the finger's row counts, even where it crosses squares that can't be pressed
        StartLoop(CheckForMouseMotion, "Check for mouse motion", immediateFirstStep: false, ZoLoopPhase.Update);
        StartLoop(MarkColumn, "Mark column", immediateFirstStep: false, ZoLoopPhase.Update);
        WatchTime();

        _keepsMarks = _pinnedColumn != _puzzleReelView.HighlightedColumn;
        if (_keepsMarks && !HighlightColumn(_pinnedColumn))
            return ZoStateYield.StartState(new LuStateShowingTappedReel(), new ZoPointInt2d(_pinnedColumn, 0));
        _puzzleReelView.HighlightedColumn = _pinnedColumn;
        return answer;
    }

    /// <summary>The target is the finger's row in the reel's column.</summary>
    public override ZoYieldInstruction? DoProcessButtonPointerEnter(IZoButton button)
    {
        if (!IsSquare(button, out var square))
            return ZoYield.ContinueImmediately;
        var target = square with { X = _pinnedColumn };
        if (CanBeTarget(target))
        {
            _preview.Aim(target);
            _preview.Show();

            // Under a maker there is no square to light up.
            if (TargetSquare!.GetCurrentAnimationName() != nameof(SquareState.Hidden))
                TargetSquare.StartState(SquareState.RolledOver, 0f).Forget();
        }
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerExit(IZoButton button)
    {
        _keepsMarks = false;
        if (IsSquare(button, out _))
            DropTarget();
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerUp(IZoButton button)
    {
        _puzzleReelView.PlacementGuide.Hide();
        _preview.Stop().Forget();
        if (!_keepsMarks)
            Dehighlight();
        if (_preview.Target is not { } target)
            return StopAiming(button);

        ClearRollOver();
        if (Logic.GetMoveType(target) != MoveType.ShootGem)
            return ZoStateYield.StartState(new LuStateShowingBadMove(), target);
        ReportUIAction(LuMoveResultsUIAction.Reason.BoardCell, target);
        return ZoStateYield.StartState(new LuStateShootingGem(), target);
    }

    protected override void TakeBackAim()
    {
        _puzzleReelView.PlacementGuide.Hide();
        DropTarget();
        base.TakeBackAim();
    }

    private void DropTarget()
    {
        ClearRollOver();
        _preview.Drop();
    }

    private void ClearRollOver()
    {
        if (TargetSquare?.GetCurrentAnimationName() != nameof(SquareState.RolledOver))
            return;
        TargetSquare.StartState(SquareState.RolledOverCleanup, 0f).Forget();
        TargetSquare.QueueState(SquareState.Visible);
    }

    /// <summary>The finger's position at the depth of the reel's gem.</summary>
    private Vector3 GetPointer() => GetPointer(_puzzleReelView.GetViewForPosition(_pinnedColumn, 0, 0)?.CachedTransform.Position.Z ?? 0f);

    /// <summary>
    /// While the pieces that a shot would match are shown, the column has no marks. They don't change with each event, because a finger
    /// that crosses a border leaves one square and enters another in the same frame.
    /// </summary>
    private ZoYieldInstruction MarkColumn()
    {
        bool isMarked = !_preview.ShowsMatch;
        if (isMarked == _isColumnMarked)
            return ZoYield.Continue;
        _isColumnMarked = isMarked;
        if (isMarked)
            HighlightColumn(_pinnedColumn);
        else
            DehighlightColumn(_pinnedColumn);
        return ZoYield.Continue;
    }

    /// <summary>Moves the guide whenever the finger moves.</summary>
    private ZoYieldInstruction CheckForMouseMotion()
    {
        var pointer = GetPointer();
        if (pointer == _mousePosition)
            return ZoYield.Continue;
        _mousePosition = pointer;

        if (_puzzleReelView.GetViewForPosition(_pinnedColumn, 0, 0)?.CachedTransform is not { } gem)
            return ZoYield.Continue;
        _puzzleReelView.PlacementGuide.SetPosition(gem, new Vector3(gem.Position.X, pointer.Y, 0f));
        bool isAbove = pointer.Y > gem.Position.Y + LeastGuideLength;
        if (isAbove != _placementGuideVisible)
        {
            _placementGuideVisible = isAbove;
            if (isAbove)
                _puzzleReelView.PlacementGuide.Show();
            else
                _puzzleReelView.PlacementGuide.Hide();
        }
        return ZoYield.Continue;
    }
}
