using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>
/// Counts the turns for which a gem maker uses each of its mixes. A mix with a negative delay lasts until one gem has been made
/// from it.
/// </summary>
public sealed class LuTurnElapsedBehaviorMakerTiming : ILuTurnElapsedBehavior
{
    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece, LuGameLogic logic)
    {
        actingPiece.DamageSources.Clear();
        actingPiece.DamageSourceProjectiles.Clear();

        var delays = actingPiece.GemMixDelays;
        if (delays.Count == 0 || delays[actingPiece.GemMixIndex] < 0)
            return null;

        actingPiece.TimeUntilAction--;
        if (actingPiece.TimeUntilAction > 0)
            return null;

        actingPiece.GemMixIndex = (actingPiece.GemMixIndex + 1) % delays.Count;
        if (delays[actingPiece.GemMixIndex] > 0)
            actingPiece.TimeUntilAction = delays[actingPiece.GemMixIndex];
        return null;
    }
}
