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

    /// <summary>The power-up that was pressed. Leaving it cancels the move: nothing else can be chosen until the finger returns.</summary>
    private ZoPointInt2d? _pressedPowerUp;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        var answer = base.DoStart(prevStateName, dataFromPrevState);
        var pressed = (ZoPointInt2d)dataFromPrevState!;
        _pressedPowerUp = Logic.IsTappable(pressed) ? pressed : null;
        _preview = new LuMovePreview(Logic, _puzzleBoardView, _puzzleReelView);
        _preview.Aim(pressed);
        StartLoop(ShakeGemsAfterDelay, "Show potential move after delay", immediateFirstStep: false, ZoLoopPhase.Update);
        WatchTime();
        return answer;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerUp(IZoButton button)
    {
        if (_preview.Target is not { } target)
            return StopAiming(button);

        var atRest = _preview.Stop();
        var moveType = Logic.GetMoveType(target);
        if (moveType != MoveType.Illegal)
            ReportUIAction(LuMoveResultsUIAction.Reason.BoardCell, target);
        ZoState next = moveType switch
        {
            MoveType.TriggerTappable => new LuStateMatching(),
            MoveType.ShootGem => new LuStateShootingGem(),
            _ => new LuStateShowingBadMove(),
        };
        return atRest + ZoStateYield.StartState(next, target);
    }

    public override ZoYieldInstruction? DoProcessButtonPointerEnter(IZoButton button)
    {
        if (IsSquare(button, out var square) && CanBeTarget(square) && (_pressedPowerUp is null || _pressedPowerUp == square))
        {
            _preview.Aim(square);
            _preview.Show();
        }
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerExit(IZoButton button)
    {
        if (IsSquare(button, out _))
            _preview.Drop();
        return ZoYield.ContinueImmediately;
    }

    protected override void TakeBackAim()
    {
        _preview.Drop();
        base.TakeBackAim();
    }

    /// <summary>A quick tap shows no preview.</summary>
    private IEnumerator<ZoYieldInstruction> ShakeGemsAfterDelay()
    {
        yield return ZoYield.WaitForSeconds(PreviewDelay);
        _preview.Show();
    }
}
