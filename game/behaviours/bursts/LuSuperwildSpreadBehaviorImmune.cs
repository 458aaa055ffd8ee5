using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The piece is immune to a superwild's blast.</summary>
public sealed class LuSuperwildSpreadBehaviorImmune : ILuSuperwildSpreadBehavior
{
    public LuMoveResults? OnSuperwildSpread(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece burstPiece,
        LuGemPiece damagedPiece, ref ZoRandomGenerator randomSource) => null;
}
