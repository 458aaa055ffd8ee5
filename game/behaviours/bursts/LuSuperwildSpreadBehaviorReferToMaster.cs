using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The blast on any part of a big object reaches its master.</summary>
public sealed class LuSuperwildSpreadBehaviorReferToMaster : ILuSuperwildSpreadBehavior
{
    public LuMoveResults? OnSuperwildSpread(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece burstPiece,
        LuGemPiece damagedPiece, ref ZoRandomGenerator randomSource)
    {
        var master = ownerGroup.MasterPosition(position);
        return SuperwildBlast.Reach(master, board, burstPiece, ref randomSource);
    }
}
