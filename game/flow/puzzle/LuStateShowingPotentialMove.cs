using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using MoveType = Lumbrel.Rules.LuGameLogic.MoveType;

namespace Lumbrel.Flow;

/// <summary>Runs while the finger is down on the board: shows the move that a release would make, and makes it.</summary>
public sealed class LuStateShowingPotentialMove : LuStatePuzzleBase
{
    public const string Name = "Showing potential Move";

    private const float PreviewDelay = 0.25f;

    private LuMovePreview _preview = null!;

    /// <summary><see cref="ZoPointInt2d.Min"/>: none.</summary>
    private ZoPointInt2d _targetPoint;

    /// <summary>The power-up that was pressed. Leaving it cancels the move: nothing else can be chosen until the finger returns.</summary>
    private ZoPointInt2d? _pressedPowerUp;

    private bool HasTarget => _targetPoint != ZoPointInt2d.Min;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        var answer = base.DoStart(prevStateName, dataFromPrevState);
        _targetPoint = (ZoPointInt2d)dataFromPrevState!;
        _pressedPowerUp = Logic.IsTappable(_targetPoint) ? _targetPoint : null;
        _preview = new LuMovePreview(Logic, _puzzleBoardView, _puzzleReelView);
        StartLoop(ShakeGemsAfterDelay, "Show potential move after delay", immediateFirstStep: false, ZoLoopPhase.Update);
        WatchTime();
        return answer;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerUp(IZoButton button)
    {
        if (!HasTarget)
            return StopAiming(button);

        var atRest = _preview.Stop();
        var moveType = Logic.GetMoveType(_targetPoint);
        if (moveType != MoveType.Illegal)
            ReportUIAction(LuMoveResultsUIAction.Reason.BoardCell, _targetPoint);
        if (moveType == MoveType.TriggerTappable)
            _puzzleHudView.EnablePayForSpinsUI(doShow: false, 0, canAffordSpin: false).Forget();
        ZoState next = moveType switch
        {
            MoveType.TriggerTappable => new LuStateMatching(),
            MoveType.ShootGem => new LuStateShootingGem(),
            _ => new LuStateShowingBadMove(),
        };
        return atRest + ZoStateYield.StartState(next, _targetPoint);
    }

    public override ZoYieldInstruction? DoProcessButtonPointerEnter(IZoButton button)
    {
        if (!IsSquare(button, out var square))
            return ZoYield.ContinueImmediately;
        if (HasTarget && square != _targetPoint)
            DropTarget();
        bool canBeChosen = _pressedPowerUp is null || _pressedPowerUp == square;
        if (canBeChosen && CanBeTarget(square))
        {
            _targetPoint = square;
            _preview.Start(square);
        }
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerExit(IZoButton button)
    {
        if (HasTarget && IsSquare(button, out _))
            DropTarget();
        return ZoYield.ContinueImmediately;
    }

    protected override void TakeBackAim()
    {
        if (HasTarget)
            DropTarget();
        base.TakeBackAim();
    }

    private void DropTarget()
    {
        _preview.Stop().Forget();
        if (_preview.CanAimAt(_targetPoint))
            _preview.LetGo(_targetPoint.X);
        _targetPoint = ZoPointInt2d.Min;
    }

    /// <summary>The reel reacts to the press at once. Everything else waits, so that a quick tap shows no preview.</summary>
    private IEnumerator<ZoYieldInstruction> ShakeGemsAfterDelay()
    {
        if (HasTarget && _preview.CanAimAt(_targetPoint))
            _preview.PullBack(_targetPoint.X);
        yield return ZoYield.WaitForSeconds(PreviewDelay);
        if (HasTarget && !_preview.IsShowing)
            _preview.Start(_targetPoint);
    }
}
