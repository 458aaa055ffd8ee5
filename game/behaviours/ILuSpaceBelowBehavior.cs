using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>
/// Called when there is room below the piece, or diagonally below it. The behaviour moves the group and returns its final speed.
/// </summary>
public interface ILuSpaceBelowBehavior
{
    LuMoveResults? OnSpaceBelow(
        LuGemGroup ownerGroup,
        LuGemPiece controllingPiece,
        LuBoard targetBoard,
        LuGameLogic logic,
        ZoPointInt3d sourcePosition,
        ZoPointInt3d targetPosition,
        float[,]? initialSpeeds,
        out float finalSpeed);
}
