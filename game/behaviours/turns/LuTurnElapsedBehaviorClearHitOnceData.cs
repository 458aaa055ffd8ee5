using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Clears a big object's record of hits, so that it can be hit again in the next turn.</summary>
public sealed class LuTurnElapsedBehaviorClearHitOnceData : ILuTurnElapsedBehavior
{
    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece, LuGameLogic logic)
    {
        actingPiece.DamageSources.Clear();
        actingPiece.DamageSourceProjectiles.Clear();
        actingPiece.ClearTag(LuGemPiece.Tag.Damaged);
        return null;
    }
}
