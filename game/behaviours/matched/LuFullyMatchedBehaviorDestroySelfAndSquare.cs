/*
 * Destroys and scores the matched piece, notifies its linked owner and then offers the match to
 * the other layers of the square, with all results under the destroyed piece's entry.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The piece is destroyed, and the match also reaches its owner and the other layers of its square.</summary>
public sealed class LuFullyMatchedBehaviorDestroySelfAndSquare : ILuFullyMatchedBehavior
{
    public LuMoveResults? OnFullyMatched(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece fullyMatchedPiece,
        ref ZoRandomGenerator randomSource)
    {
        LuMoveResults destroyed = Destruction.DestroyAndScore(fullyMatchedPiece, ownerGroup, position, board, ref randomSource);
        destroyed.AddIfAny(LinkedGem.NotifyOwner(fullyMatchedPiece, board));
        Destruction.RemoveIfEmpty(ownerGroup, position, board);
        // Read after an emptied group has left the board. The group's own layer is skipped, and
        // the others get the destroyed piece as trigger, whose tags they can test.
        foreach ((int z, var layer) in board.GetGemsInSquare(position.X, position.Y))
        {
            if (z != position.Z)
                destroyed.AddIfAny(layer.OnMatchInSquare(position with { Z = z }, board, fullyMatchedPiece, ref randomSource));
        }
        return destroyed;
    }
}
