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
    private ZoPointInt2d _targetPoint = ZoPointInt2d.Min;
    private Vector3 _mousePosition;
    private bool _hasLeftInitialReel;
    private bool _shouldDehighlightOnClick;
    private bool _placementGuideVisible;
    private bool _isColumnMarked = true;

    private bool HasTarget => _targetPoint != ZoPointInt2d.Min;

    private bool IsShot => Logic.GetMoveType(_targetPoint) == MoveType.ShootGem;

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

        _shouldDehighlightOnClick = _pinnedColumn == _puzzleReelView.HighlightedColumn;
        if (_shouldDehighlightOnClick)
            return answer;
        if (HighlightColumn(_pinnedColumn))
        {
            _puzzleReelView.HighlightedColumn = _pinnedColumn;
            return answer;
        }
        _puzzleReelView.HighlightedColumn = -1;
        return ZoStateYield.StartState(new LuStateShowingTappedReel(), new ZoPointInt2d(_pinnedColumn, 0));
    }

    /// <summary>The target is the finger's row in the reel's column.</summary>
    public override ZoYieldInstruction? DoProcessButtonPointerEnter(IZoButton button)
    {
        if (!IsSquare(button, out var square))
            return ZoYield.ContinueImmediately;
        var entered = square with { X = _pinnedColumn };
        if (HasTarget && entered != _targetPoint)
            DropTarget();
        if (CanBeTarget(entered))
        {
            _targetPoint = entered;
            _preview.Start(_targetPoint);
            LightUpTarget();
        }
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerExit(IZoButton button)
    {
        _hasLeftInitialReel = true;
        if (HasTarget && IsSquare(button, out _))
            DropTarget();
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerUp(IZoButton button)
    {
        _puzzleReelView.PlacementGuide.Hide();
        _preview.Stop().Forget();
        if (_hasLeftInitialReel || _shouldDehighlightOnClick)
            Dehighlight();
        if (!HasTarget)
            return StopAiming(button);

        ClearRollOver();
        if (!IsShot)
            return ZoStateYield.StartState(new LuStateShowingBadMove(), _targetPoint);
        ReportUIAction(LuMoveResultsUIAction.Reason.BoardCell, _targetPoint);
        return ZoStateYield.StartState(new LuStateShootingGem(), _targetPoint);
    }

    protected override void TakeBackAim()
    {
        _puzzleReelView.PlacementGuide.Hide();
        if (HasTarget)
            DropTarget();
        base.TakeBackAim();
    }

    private void DropTarget()
    {
        _preview.Stop().Forget();
        ClearRollOver();
        if (Logic.Reels.GetGemAt(_pinnedColumn, 0, 0)?.OnCanShoot() == true)
            _preview.LetGo(_pinnedColumn);
        _targetPoint = ZoPointInt2d.Min;
    }

    /// <summary>Under a maker there is no square to light up.</summary>
    private void LightUpTarget()
    {
        if (GetTargetSquare().GetCurrentAnimationName() != nameof(SquareState.Hidden))
            GetTargetSquare().StartState(SquareState.RolledOver, 0f).Forget();
    }

    private void ClearRollOver()
    {
        if (GetTargetSquare().GetCurrentAnimationName() != nameof(SquareState.RolledOver))
            return;
        GetTargetSquare().StartState(SquareState.RolledOverCleanup, 0f).Forget();
        GetTargetSquare().QueueState(SquareState.Visible);
    }

    private LuBoardSquareAnimator GetTargetSquare() => _puzzleBoardView.GetSquareAnimator(_targetPoint.X, _targetPoint.Y, 0);

    /// <summary>The finger's position at the depth of the reel's gem.</summary>
    private Vector3 GetPointer() => GetPointer(_puzzleReelView.GetViewForPosition(_pinnedColumn, 0, 0)?.CachedTransform.Position.Z ?? 0f);

    /// <summary>
    /// While the pieces that a shot would match are shown, the column has no marks. They don't change with each event, because a finger
    /// that crosses a border leaves one square and enters another in the same frame.
    /// </summary>
    private ZoYieldInstruction MarkColumn()
    {
        bool isMarked = !HasTarget || !IsShot;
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
