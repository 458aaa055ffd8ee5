using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Reason = Lumbrel.Rules.LuMoveResultsUIAction.Reason;

namespace Lumbrel.Flow;

/// <summary>Runs while the player chooses a square for the hammer.</summary>
public sealed class LuStateWaitingForHammer : LuStateWaitingForTrick
{
    public const string Name = "Waiting For Hammer";

    protected override IZoButton Toggle => _puzzleHudView.HammerButton;

    protected override LuInOutAnimator? Effects => _puzzleHudView.HammerEffectsAnimator;

    protected override Reason Action => Reason.HammerTrick;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        var answer = base.DoStart(prevStateName, dataFromPrevState);
        _puzzleHudView.SetHammerBig(false);
        _puzzleReelView.DisableButtons();
        SetBoardButtons(ruled: true);
        return answer;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerDown(IZoButton button)
    {
        if (!IsSquare(button, out var square))
            return ZoYield.ContinueImmediately;
        ReportUIAction(Reason.BoardCell, square);
        return Logic.IsHammerable(square)
            ? UseTrick(new LuStateUsingHammer(), square)
            : ZoYield.WaitForLoop(() => FlashMarks(_puzzleBoardView.CantHammerAudio, (_puzzleBoardView.AddRedX(square), 1f)), "Show X on Can't Hammer");
    }
}
