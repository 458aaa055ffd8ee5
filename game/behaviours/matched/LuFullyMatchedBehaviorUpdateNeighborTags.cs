/*
 * Lets the wrapped behaviour handle the match first, then clears the facing side tag from the
 * pieces in the four neighbouring squares and adds each change to the result.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>When a wall is destroyed, its neighbours lose the mark for the side where it stood.</summary>
public sealed class LuFullyMatchedBehaviorUpdateNeighborTags(ILuFullyMatchedBehavior nextBehavior) : ILuFullyMatchedBehavior
{
    /// <summary>
    /// Each direction goes with the opposite side: the square below touches this one with its top,
    /// so Down is paired with Top. A wrong pair would clear the mark on a side that is still
    /// closed.
    /// </summary>
    private static readonly (ZoPointInt3d Side, Tag SideOfNeighbor)[] _neighbors =
    [
        (ZoPointInt3d.Down, Tag.Top), (ZoPointInt3d.Left, Tag.Right), (ZoPointInt3d.Right, Tag.Left), (ZoPointInt3d.Up, Tag.Bottom),
    ];

    public LuMoveResults? OnFullyMatched(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece fullyMatchedPiece,
        ref ZoRandomGenerator randomSource)
    {
        var result = nextBehavior.OnFullyMatched(ownerGroup, position, board, fullyMatchedPiece, ref randomSource);
        foreach ((var side, var tag) in _neighbors)
        {
            var neighbor = position + side;
            if (board.GetGemAt(neighbor) is { } group)
                Open(tag, group, neighbor, result);
        }
        return result;
    }

    private static void Open(Tag side, LuGemGroup group, ZoPointInt3d position, LuMoveResults? result)
    {
        foreach (var piece in group.Pieces)
        {
            if (!piece.HasTag(side))
                continue;

            // Read before the tag is cleared, because the entry reports the tags from before and
            // after the change.
            var initialTags = piece.GetAllTags();
            piece.ClearTag(side);
            // When the wrapped behaviour returned null, the tag is still cleared and only the
            // report is dropped.
            result?.AddResultingAction(
                LuMoveResultsGemPieceChanged.GetFromPool(0f, position, piece, group, initialTags, piece.GetAllTags()));
        }
    }
}
