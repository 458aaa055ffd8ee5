/*
 * Reacts when something in the square of one totem part is matched. It filters the trigger, works
 * out where the whole totem starts and looks through all its squares for remaining cover. Once
 * there is none, it matches the group in each of them under one delayed entry.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>A totem is collected when the last grass or obstacle above it is gone.</summary>
public sealed class LuMatchInSquareBehaviorCheckForGrass : ILuMatchInSquareBehavior
{
    private const float Delay = 0.2f;

    private static readonly LuTagSet _containerOrObstacle = LuTagSet.Of(Tag.Container, Tag.Obstacle);

    public LuMoveResults? OnMatchInSquare(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        LuGemPiece? triggeringPiece, ref ZoRandomGenerator randomSource)
    {
        // Other triggers can't have been cover, so the scan is skipped for them and for a missing
        // trigger.
        if (triggeringPiece is null || (!triggeringPiece.HasTag(Tag.Grass) && !StandsFast(triggeringPiece)))
            return null;

        // Steps back from the struck part to the first square: a part at (1, 0) in its group,
        // struck at (5, 3), gives the origin (4, 3). The layer stays the same.
        var origin = position - new ZoPointInt3d(ownerGroup.PositionInGroup.X, ownerGroup.PositionInGroup.Y, 0);
        var size = ownerGroup.GroupSize;
        if (IsCovered(origin, size, board))
            return null;

        LuMoveResults collected = LuMoveResultsStateEntry.GetFromPool(Delay, LuMoveResultsStateEntry.Reason.BigGemMatch);
        for (int x = 0; x < size.X; x++)
        {
            for (int y = 0; y < size.Y; y++)
            {
                var square = origin + new ZoPointInt3d(x, y, 0);
                collected.AddIfAny(board.GetGemAt(square)?.OnFullyMatched(square, board, ref randomSource));
            }
        }
        return collected;
    }

    private static bool IsCovered(ZoPointInt3d origin, ZoPointInt2d size, LuBoard board)
    {
        for (int x = origin.X; x < origin.X + size.X; x++)
        {
            for (int y = origin.Y; y < origin.Y + size.Y; y++)
            {
                foreach ((_, var layer) in board.GetGemsInSquare(x, y))
                {
                    // One such piece in any layer is enough to hold the totem back. Chompers don't
                    // count, even if they stand fast.
                    if (layer.Pieces.Exists(static piece => !piece.HasTag(Tag.Chomper) && StandsFast(piece)))
                        return true;
                }
            }
        }
        return false;
    }

    /// <summary>
    /// Needs DontMoveDown together with at least one of Container and Obstacle, so an obstacle that
    /// can fall is no cover.
    /// </summary>
    private static bool StandsFast(LuGemPiece piece) =>
        piece.HasTag(Tag.DontMoveDown) && piece.GetAllTags().Intersect(_containerOrObstacle).Count > 0;
}
