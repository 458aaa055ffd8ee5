using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The space above the board: a new gem is ordered for the empty square.</summary>
public sealed class LuSpaceBelowBehaviorMakeGems : ILuSpaceBelowBehavior
{
    public LuMoveResults? OnSpaceBelow(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuBoard targetBoard, LuGameLogic logic,
        ZoPointInt3d sourcePosition, ZoPointInt3d targetPosition, float[,]? initialSpeeds, out float finalSpeed)
    {
        finalSpeed = 0f;
        targetBoard.OrderGem(targetPosition, sourcePosition, controllingPiece.GemMixNames);
        return null;
    }
}
