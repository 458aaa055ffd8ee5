/*
 * Switches rockets between the horizontal and the vertical direction after a turn. OnTurnElapsed
 * schedules SwapBursts with the rocket and its position and passes the turn on to the piece
 * beneath. SwapBursts later skips rockets that have moved or are paused, lets Turn change the
 * others and reports their tags from before and after.
 */
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Turns rockets between two moves: horizontal ones become vertical and vice versa. New ones wait for one turn.</summary>
public sealed class LuTurnElapsedBehaviorSwapBursts : ILuTurnElapsedBehavior
{
    public sealed record SwapBurstsData(LuGemPiece Piece, LuBoard Board, ZoPointInt3d Position) : ActingPiece(Piece, Board, Position);

    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece, LuGameLogic logic)
    {
        logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.SwapBursts, SwapBursts, actingPiece,
            new SwapBurstsData(actingPiece, board, position));
        return TurnOver.PassToPieceBelow(actingPiece, ownerGroup, position, board, logic);
    }

    public LuMoveResults? SwapBursts(List<object> parameters, LuGameLogic logic)
    {
        LuMoveResults root = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.SwappingBursts);
        foreach (SwapBurstsData acting in parameters)
        {
            // A rocket that has moved since the turn was over keeps its direction this time.
            var rocket = acting.Piece;
            if (acting.FindGroup() is not { } group)
                continue;
            // The pause is used up here, and the rocket turns the next time. A rocket that has
            // moved doesn't get this far and stays paused.
            if (rocket.Paused)
            {
                rocket.Paused = false;
                continue;
            }

            // The tags have to be read before Turn changes them, because the result carries both
            // states.
            var initialTags = rocket.GetAllTags();
            Turn(rocket);
            root.AddResultingAction(LuMoveResultsGemPieceChanged.GetFromPool(0f, acting.Position, rocket, group, initialTags, rocket.GetAllTags()));
        }

        if (root.GetNumberOfResultingActions() > 0)
            return root;
        root.Dispose();
        return null;
    }

    private static void Turn(LuGemPiece rocket)
    {
        // The second test must be an else branch, or a rocket just made vertical would be turned
        // back at once. DamagedBehavior changes along with the tag, so that the rocket bursts in
        // the direction it shows.
        if (rocket.HasTag(Tag.HBurst))
        {
            rocket.ClearTag(Tag.HBurst);
            rocket.AddTag(Tag.VBurst);
            rocket.DamagedBehavior = LuDefinitionTableGems.Instance.VerticalBurstBehavior;
        }
        else if (rocket.HasTag(Tag.VBurst))
        {
            rocket.ClearTag(Tag.VBurst);
            rocket.AddTag(Tag.HBurst);
            rocket.DamagedBehavior = LuDefinitionTableGems.Instance.HorizontalBurstBehavior;
        }
    }
}
