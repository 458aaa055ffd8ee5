/*
 * Answers a space below with null and a final speed of zero, and changes neither board nor group,
 * so nothing moves.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The group stays where it is.</summary>
public sealed class LuSpaceBelowBehaviorFixed : ILuSpaceBelowBehavior
{
    public LuMoveResults? OnSpaceBelow(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuBoard targetBoard, LuGameLogic logic,
        ZoPointInt3d sourcePosition, ZoPointInt3d targetPosition, float[,]? initialSpeeds, out float finalSpeed)
    {
        finalSpeed = 0f;
        return null;
    }
}
