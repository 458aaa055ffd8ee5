using Lumbrel.Presentation;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using MoveType = Lumbrel.Rules.LuGameLogic.MoveType;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;
using UIElementState = Lumbrel.Rules.LuGameLogic.UIElementState;

namespace Lumbrel.Flow;

/// <summary>Enables and disables the puzzle's buttons. A level's events decide, or else the rules.</summary>
public abstract partial class LuStatePuzzleBase
{
    private static readonly LuGemFilter _isReelGem = LuGemFilter.NotTag(Tag.MissingReel);

    /// <summary>
    /// Whether a press on the spin button spins: no shot is left, but time and a spin are. Without a spin in stock, the next one has
    /// to be bought.
    /// </summary>
    protected bool CanSpin => Logic.SpinsRemaining > 0 && Logic.CanSpin() && !IsTimeUp;

    protected static bool IsSquare(IZoButton button, out ZoPointInt2d square) => StandsFor(LuBoardButtonTraits.BoardType.Board, button, out square);

    protected static bool IsReel(IZoButton button, out ZoPointInt2d reel) => StandsFor(LuBoardButtonTraits.BoardType.Slots, button, out reel);

    /// <summary>Enables all buttons of the puzzle except the spin button, which is set separately.</summary>
    protected void EnableButtons()
    {
        foreach (var view in Views)
            view.EnableButtons();
    }

    /// <summary>The continue button appears and disappears with the talk bubbles.</summary>
    protected void TakeContinueButton()
    {
        if (_tutorialBubbleManager.ContinueButton is { } button)
            RegisterButton(button);
    }

    /// <param name="ruled">The rules' decision, which counts if the level's events make none.</param>
    protected static bool IsUsable(UIElementState state, bool ruled) => state == UIElementState.Enabled || (state == UIElementState.Programmatic && ruled);

    protected void SetBoardButtons(bool ruled)
    {
        for (int x = 0; x < Logic.Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Logic.Board.Dimensions.Y; y++)
                _puzzleBoardView.SetButtonInteractable(new ZoPointInt2d(x, y), IsUsable(Logic.BoardButtonStates[x, y], ruled));
        }
    }

    /// <summary>Whether the player can aim at a square: it exists, and the level's events allow it to be pressed.</summary>
    protected bool CanBeTarget(ZoPointInt2d square) =>
        IsUsable(Logic.BoardButtonStates[square.X, square.Y], ruled: true) && !LuBoard.MissingSquareFilter.Matches(Logic.Board.GetGemAt(square.X, square.Y, 0));

    /// <summary>Enables or disables the spin button without waiting for its animation.</summary>
    protected void SetSpinButton(bool ruled) =>
        (IsUsable(Logic.SpinButtonState, ruled) ? _puzzleHudView.EnableSpinButton() : _puzzleHudView.DisableSpinButton()).Forget();

    /// <summary>Highlights the usable tricks together with a spin button that has just become active.</summary>
    protected void ShowTricksWithSpin(bool couldSpin)
    {
        if (couldSpin || !_puzzleHudView.SpinButton.interactable)
            return;
        if (_puzzleHudView.ShifterButton.interactable)
            _puzzleHudView.SetShifterBig(true);
        if (_puzzleHudView.HammerButton.interactable)
            _puzzleHudView.SetHammerBig(true);
    }

    /// <summary>
    /// Ends the aiming without a move. If a button was released, its click would otherwise arrive after the end of this state.
    /// </summary>
    protected ZoYieldInstruction StopAiming(IZoButton released)
    {
        DoProcessButtonClick(released)?.Forget();
        return ZoStateYield.StartState(new LuStateWaitingForAction(), dataForNextState: null);
    }

    /// <summary>Whether there is a gem for the shifter.</summary>
    protected bool HasReelGem() => Logic.Reels.CountGemGroups(_isReelGem, onlyGemLevel: false) > 0;

    /// <summary>Marks the possible targets of a reel's gem. Returns false if there are none.</summary>
    protected bool HighlightColumn(int column)
    {
        bool hasSquare = false;
        for (int y = 0; y < Logic.Board.Dimensions.Y; y++)
        {
            var square = new ZoPointInt2d(column, y);
            if (!CanBeTarget(square) || (LuGameConfig.Instance.GetHighlightValidMoves() && Logic.GetMoveType(square) == MoveType.Illegal))
                continue;
            hasSquare = true;
            _puzzleBoardView.GetSquareAnimator(column, y, 0).ColumnSelectionAnimator.StartTransitionIn().Forget();
        }
        return hasSquare;
    }

    /// <summary>Removes the marks from a column, also where a square has stopped being a possible target.</summary>
    protected void DehighlightColumn(int column)
    {
        for (int y = 0; y < Logic.Board.Dimensions.Y; y++)
        {
            if (_puzzleBoardView.GetSquareAnimator(column, y, 0).ColumnSelectionAnimator is { IsIn: true } marker)
                marker.StartTransitionOut().Forget();
        }
    }

    /// <summary>Removes the marks from the column that the player aimed at from its reel.</summary>
    protected void Dehighlight()
    {
        if (_puzzleReelView.HighlightedColumn < 0)
            return;
        DehighlightColumn(_puzzleReelView.HighlightedColumn);
        _puzzleReelView.HighlightedColumn = -1;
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
