using System.Linq;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Presentation;

/// <summary>Handles changes of the board that no animation shows.</summary>
public sealed partial class LuPuzzleController
{
    /// <summary>
    /// Logs an error for each of these results that changes the board, and draws its squares as the rules have them. Without
    /// this the screen would differ from the rules.
    /// </summary>
    /// <param name="place">Where an animation is missing.</param>
    public void ShowWithoutAnimation(IEnumerable<LuMoveResults> results, string place)
    {
        foreach (var result in results.Where(ChangesBoard))
        {
            ZoDebug.LogError("{0}: no animation for {1}. Its squares were drawn again.", place, result.GetSpecificString());
            Redraw(result);
        }
    }

    /// <summary>Draws the squares that a result has changed as the rules have them.</summary>
    internal void Redraw(LuMoveResults result)
    {
        if (result is LuMoveResultsGemGroupMoved moved)
            Redraw(moved.InitialPosition);
        if (LuMatchController.FindSquare(result) is { } square)
            Redraw(square);
    }

    /// <summary>These kinds need no animation: they group or explain other results, or count something.</summary>
    internal static bool ChangesBoard(LuMoveResults result) => result is not (LuMoveResultsStateEntry or LuMoveResultsApplyPattern
        or LuMoveResultsRevealed or LuMoveResultsGemGroupEmitted or LuMoveResultsGoalProgress or LuMoveResultsSetGoal
        or LuMoveResultsFalseMove or LuMoveResultsUIAction);

    private void Redraw(ZoPointInt3d square)
    {
        if (!Logic.Board.IsPointOnBoard(square))
            return;
        if (Logic.Board.GetGemAt(square) is { } gem)
            _puzzleBoard.AddGem(gem, square);
        else
            _puzzleBoard.RemoveGemAt(square);
    }
}
