using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Helps behaviours to pass a question on: to the piece beneath, or to the master of a big object.</summary>
internal static class OwnerGroup
{
    /// <summary>The first piece below the given one for which the condition holds, or null.</summary>
    public static LuGemPiece? PieceBelow(this LuGemGroup group, LuGemPiece piece, Func<LuGemPiece, bool> hasSay)
    {
        bool isBelow = false;
        foreach (var other in group.Pieces)
        {
            if (isBelow && hasSay(other))
                return other;
            isBelow |= other == piece;
        }
        return null;
    }

    /// <summary>
    /// The square of a big object's top left part, which reacts for all parts. Returns no square for a part that has moved to
    /// another group, because it would otherwise call itself endlessly.
    /// </summary>
    public static ZoPointInt3d MasterPosition(this LuGemGroup part, ZoPointInt3d position) => part.PositionInGroup == ZoPointInt2d.Zero
        ? LuBoard.NoSquare
        : new(position.X - part.PositionInGroup.X, position.Y - part.PositionInGroup.Y, 0);

    /// <summary>The first piece from the top with one of the tags, or null.</summary>
    public static LuGemPiece? FirstWithAny(this LuGemGroup group, LuTagSet tags)
    {
        foreach (var piece in group.Pieces)
        {
            if (piece.GetAllTags().Intersect(tags).Count > 0)
                return piece;
        }
        return null;
    }

    public static LuGemPiece? FirstWith(this LuGemGroup group, LuGemPiece.Tag tag) => group.FirstWithAny(LuTagSet.Of(tag));
}
