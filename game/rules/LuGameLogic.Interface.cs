using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>Level events control the interface here, and are told what the player does there.</summary>
public sealed partial class LuGameLogic
{
    public UIElementState SpinButtonState { get; private set; } = UIElementState.Programmatic;
    public UIElementState HammerButtonState { get; private set; } = UIElementState.Programmatic;
    public UIElementState ShifterButtonState { get; private set; } = UIElementState.Programmatic;
    public UIElementState QuitButtonState { get; private set; } = UIElementState.Programmatic;
    public UIElementState MenuButtonState { get; private set; } = UIElementState.Programmatic;

    /// <summary>One state per square, by column and row.</summary>
    public UIElementState[,] BoardButtonStates { get; private set; } = new UIElementState[0, 0];

    /// <summary>Reports something that the player did on the interface to the level's events.</summary>
    public LuMoveResults OnUIAction(LuMoveResultsUIAction.Reason actionType, ZoPointInt2d position)
    {
        // Tricks and the lessons' continue button are no moves, but with them, too, the player has acted.
        AllowPatternsAgain();
        var action = LuMoveResultsUIAction.GetFromPool(0f, actionType, position);
        LevelDefinition.ProcessMoveResults(action, this);
        return action;
    }

    public void ApplyUIChanges(List<LuEventPayloadEnableUI.UIEnableAction> actionsToTake)
    {
        foreach (var action in actionsToTake)
            ApplyUIChange(action);
    }

    /// <summary>Lays highlight slides over the board and the reels; null without slides.</summary>
    public LuMoveResults? ApplyDimmerSlides(List<LuConfigHilightSlide> whichSlides)
    {
        if (whichSlides.Count == 0)
            return null;
        var results = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.ChangeDimmerSettings);

        // A copy, since a gem that a slide brings can make an event queue a further one.
        foreach (var slide in whichSlides.ToArray())
        {
            results.AddResultingAction(ApplyDimmer("Anonymous Dimmer Board Pattern", slide.BoardPattern, Board));
            results.AddResultingAction(ApplyDimmer("Anonymous Dimmer Reel Pattern", slide.ReelPattern, Reels));
        }
        return results;
    }

    private LuMoveResults ApplyDimmer(string name, LuConfigPattern pattern, LuBoard board)
        => LuPattern.MakeFromConfig(name, pattern).Apply(board, ZoPointInt2d.Zero, ZoPointInt2d.Zero, 0f, false, false, this);

    private void ApplyUIChange(LuEventPayloadEnableUI.UIEnableAction action)
    {
        switch (action.Element)
        {
            case LuEventPayloadEnableUI.UIType.SpinButton:
                SpinButtonState = action.NewState;
                break;
            case LuEventPayloadEnableUI.UIType.AllBoardSquares:
                SetAllBoardButtons(action.NewState);
                break;
            case LuEventPayloadEnableUI.UIType.SpecificBoardSquares:
                foreach (var square in action.BoardSquares)
                {
                    if (Board.IsPointOnBoard(square))
                        BoardButtonStates[square.X, square.Y] = action.NewState;
                }
                break;
            case LuEventPayloadEnableUI.UIType.HammerTrick:
                HammerButtonState = action.NewState;
                break;
            case LuEventPayloadEnableUI.UIType.ShifterTrick:
                ShifterButtonState = action.NewState;
                break;
            case LuEventPayloadEnableUI.UIType.QuitButton:
                QuitButtonState = action.NewState;
                break;
            case LuEventPayloadEnableUI.UIType.MenuButton:
                MenuButtonState = action.NewState;
                break;
        }
    }

    private void SetAllBoardButtons(UIElementState state)
    {
        for (int x = 0; x < BoardButtonStates.GetLength(0); x++)
        {
            for (int y = 0; y < BoardButtonStates.GetLength(1); y++)
                BoardButtonStates[x, y] = state;
        }
    }
}
