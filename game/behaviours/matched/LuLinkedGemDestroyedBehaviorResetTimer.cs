/*
 * Restarts the countdown of the maker that the lost piece was linked to, or hands the notice down
 * through the group until a maker recognises it.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A frog maker restarts its countdown when its frog is gone.</summary>
public sealed class LuLinkedGemDestroyedBehaviorResetTimer : ILuLinkedGemDestroyedBehavior
{
    public LuMoveResults? OnLinkedGemDestroyed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece affectedPiece,
        LuGemPiece triggeringPiece)
    {
        // The link is read from the triggering piece, so in a group with several makers the others
        // keep their countdown.
        if (triggeringPiece.LinkedPiece == affectedPiece)
        {
            affectedPiece.TimeUntilAction = affectedPiece.ResetTime;
            return null;
        }

        var below = ownerGroup.PieceBelow(affectedPiece, static piece => piece.LinkedGemDestroyedBehavior is not null);
        return below?.LinkedGemDestroyedBehavior!.OnLinkedGemDestroyed(ownerGroup, position, board, below, triggeringPiece);
    }
}
