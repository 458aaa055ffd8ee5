/*
 * Passes the request on to whatever is above the hole and keeps the target square, so a gem falls
 * past the hole and not into it.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Gems above a hole in the board fall straight through it.</summary>
public sealed class LuSpaceBelowBehaviorMissing : ILuSpaceBelowBehavior
{
    public LuMoveResults? OnSpaceBelow(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuBoard targetBoard, LuGameLogic logic,
        ZoPointInt3d sourcePosition, ZoPointInt3d targetPosition, float[,]? initialSpeeds, out float finalSpeed)
    {
        finalSpeed = 0f;
        var above = sourcePosition + ZoPointInt3d.Up;
        var group = targetBoard.GetGemAt(above);
        // Row 0 is the top row, so nothing on the board can be above it and the generator outside
        // the board has to answer.
        if (sourcePosition.Y == 0)
        {
            above = LuBoard.NoSquare;
            group = targetBoard.OffBoardGemGenerator;
        }
        // Without a group the call is skipped, and finalSpeed keeps the zero from above.
        return group?.OnSpaceBelow(targetBoard, logic, above, targetPosition, initialSpeeds, out finalSpeed);
    }
}
