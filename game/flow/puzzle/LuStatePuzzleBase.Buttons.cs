using Lumbrel.Presentation;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using MoveType = Lumbrel.Rules.LuGameLogic.MoveType;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;
using UIElementState = Lumbrel.Rules.LuGameLogic.UIElementState;

namespace Lumbrel.Flow;

/// <summary>What the player may press: a level's events say so, or leave it to the rules.</summary>
public abstract partial class LuStatePuzzleBase
{
    private static readonly LuGemFilter _isReelGem = LuGemFilter.NotTag(Tag.MissingReel);

    protected static bool IsSquare(IZoButton button, out ZoPointInt2d square) => StandsFor(LuBoardButtonTraits.BoardType.Board, button, out square);

    protected static bool IsReel(IZoButton button, out ZoPointInt2d reel) => StandsFor(LuBoardButtonTraits.BoardType.Slots, button, out reel);

    /// <summary>Lets all buttons of the puzzle react but the spin button, which has its own switch.</summary>
    protected void EnableButtons()
    {
        foreach (var view in Views)
            view.EnableButtons();
    }

    /// <summary>It comes and goes with the talk bubbles.</summary>
    protected void TakeContinueButton()
    {
        if (_tutorialBubbleManager.ContinueButton is { } button)
            RegisterButton(button);
    }

    /// <param name="ruled">What the rules say; it counts where the level's events leave the matter to them.</param>
    protected static bool IsUsable(UIElementState state, bool ruled) => state == UIElementState.Enabled || (state == UIElementState.Programmatic && ruled);

    protected void SetBoardButtons(bool ruled)
    {
        for (int x = 0; x < Logic.Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Logic.Board.Dimensions.Y; y++)
                _puzzleBoardView.SetButtonInteractable(new ZoPointInt2d(x, y), IsUsable(Logic.BoardButtonStates[x, y], ruled));
        }
    }

    /// <summary>Lets the spin button be pressed or not, without waiting for how it shows that.</summary>
    protected void SetSpinButton(bool ruled) =>
        (IsUsable(Logic.SpinButtonState, ruled) ? _puzzleHudView.EnableSpinButton() : _puzzleHudView.DisableSpinButton()).Forget();

    /// <summary>Lets the tricks that can be used stand out together with a spin button that has just come alive.</summary>
    protected void ShowTricksWithSpin(bool couldSpin)
    {
        if (couldSpin || !_puzzleHudView.SpinButton.interactable)
            return;
        if (_puzzleHudView.ShifterButton.interactable)
            _puzzleHudView.SetShifterBig(true);
        if (_puzzleHudView.HammerButton.interactable)
            _puzzleHudView.SetHammerBig(true);
    }

    /// <summary>Ends the aiming without a move. When a button was released, its click would find this state gone.</summary>
    protected ZoYieldInstruction StopAiming(IZoButton released)
    {
        DoProcessButtonClick(released)?.Forget();
        return ZoStateYield.StartState(new LuStateWaitingForAction(), dataForNextState: null);
    }

    /// <summary>Whether there is anything that a shifter could move.</summary>
    protected bool HasReelGem() => Logic.Reels.CountGemGroups(_isReelGem, onlyGemLevel: false) > 0;

    /// <summary>Marks the squares that a reel's gem can be aimed at, or takes the marks off; false when there is none.</summary>
    protected bool HighlightColumn(int column, bool highlighted)
    {
        bool hasSquare = false;
        for (int y = 0; y < Logic.Board.Dimensions.Y; y++)
        {
            if (LuBoard.MissingSquareFilter.Matches(Logic.Board.GetGemAt(column, y, 0)))
                continue;
            if (LuGameConfig.Instance.GetHighlightValidMoves() && Logic.GetMoveType(new ZoPointInt2d(column, y)) == MoveType.Illegal)
                continue;
            hasSquare = true;
            var marker = _puzzleBoardView.GetSquareAnimator(column, y, 0).ColumnSelectionAnimator;
            (highlighted ? marker.StartTransitionIn() : marker.StartTransitionOut()).Forget();
        }
        return hasSquare;
    }

    private static bool StandsFor(LuBoardButtonTraits.BoardType board, IZoButton button, out ZoPointInt2d place)
    {
        var traits = button.Object.Get<LuBoardButtonTraits>();
        place = traits is null ? ZoPointInt2d.Min : new ZoPointInt2d(traits.X, traits.Y);
        return traits?.WhichBoard == board;
    }

    private void TakeButtons()
    {
        foreach (var view in Views)
            view.SetController(this);
    }
}
