using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The group falls, faster and faster.</summary>
public sealed class LuSpaceBelowBehaviorDrop : ILuSpaceBelowBehavior
{
    private const float Acceleration = 200f;

    public LuMoveResults? OnSpaceBelow(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuBoard targetBoard, LuGameLogic logic,
        ZoPointInt3d sourcePosition, ZoPointInt3d targetPosition, float[,]? initialSpeeds, out float finalSpeed)
    {
        finalSpeed = 0f;
        if (initialSpeeds is null)
            return null;

        int dx = targetPosition.X - sourcePosition.X;
        int dy = targetPosition.Y - sourcePosition.Y;
        float distance = MathF.Sqrt(dx * dx + dy * dy);
        float speed = initialSpeeds[sourcePosition.X, sourcePosition.Y];

        // The time of the fall times the acceleration. In single precision and in this order: the replay joins falls by these numbers.
        float time = (MathF.Sqrt(speed * speed + distance * (2f * Acceleration)) - speed) / Acceleration;
        finalSpeed = speed + time * Acceleration;

        LuMoveResults moved = LuMoveResultsGemGroupMoved.GetFromPool(0f, LuMoveResultsGemGroupMoved.Reason.PieceDrop,
            sourcePosition, targetPosition, ownerGroup, (speed + finalSpeed) * 0.5f);
        targetBoard.RemoveGemAt(sourcePosition);
        targetBoard.InsertGemAt(ownerGroup, targetPosition);
        return moved;
    }
}
