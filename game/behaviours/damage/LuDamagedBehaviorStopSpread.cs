using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>A hit on one spreading piece holds back every piece of its kind for a turn, and then does its own damage.</summary>
public sealed class LuDamagedBehaviorStopSpread(Tag spreaderTag, ILuDamagedBehavior? nextBehaviorToRun, bool addStunResults)
    : ILuDamagedBehavior
{
    public LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        ref ZoRandomGenerator randomSource)
    {
        var stunned = SpreadPause.PauseAll(board, spreaderTag, damagedPiece, addStunResults);
        var result = nextBehaviorToRun?.OnDamaged(ownerGroup, position, board, damagedPiece, ref randomSource);
        foreach (var stun in stunned ?? [])
        {
            if (result is null)
                stun.Dispose();
            else
                result.AddResultingAction(stun);
        }
        return result;
    }
}
