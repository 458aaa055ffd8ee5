using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Flow;

/// <summary>
/// The buttons around the board stay lit while a move or a refused shot is shown. A press there is carried out at the beginning of
/// the player's next turn.
/// </summary>
public abstract partial class LuStatePuzzleBase
{
    /// <summary>Whether the player's next turn follows by itself. Otherwise a press around the board has no effect.</summary>
    protected virtual bool LeadsToTurn => true;

    public override ZoYieldInstruction? DoProcessButtonPointerDown(IZoButton button)
    {
        if (button == _puzzleHudView.SpinButton && CanSpin)
            PressAhead(button);
        return base.DoProcessButtonPointerDown(button);
    }

    public override ZoYieldInstruction? DoProcessButtonPointerUp(IZoButton button)
    {
        if (button == _puzzleHudView.SpinButton && button == _controller.PressedAhead)
            _puzzleHudView.DisableSpinButton().Forget();
        return base.DoProcessButtonPointerUp(button);
    }

    /// <summary>The last press counts, but nothing comes after the end, whose result stands from the press on.</summary>
    private void PressAhead(IZoButton button)
    {
        if (!LeadsToTurn || _controller.PressedAhead == _puzzleHudView.EndButton)
            return;
        _controller.PressedAhead = button;
        if (button == _puzzleHudView.EndButton)
            CountResult();
    }
}
