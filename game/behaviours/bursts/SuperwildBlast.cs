using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The blast that a superwild, or a gem that it destroys, sends into the squares around.</summary>
internal static class SuperwildBlast
{
    /// <summary>The order in which the blast reaches the neighbours.</summary>
    public static readonly ZoPointInt3d[] Sides = [ZoPointInt3d.Left, ZoPointInt3d.Down, ZoPointInt3d.Right, ZoPointInt3d.Up];

    private const float Delay = 0.07f;

    /// <summary>Calls the blast behaviour of the group in the square, if there is one.</summary>
    public static LuMoveResults? Reach(ZoPointInt3d square, LuBoard board, LuGemPiece superwild, ref ZoRandomGenerator randomSource) =>
        board.GetGemAt(square)?.OnSuperwildSpread(square, board, superwild, ref randomSource);

    /// <summary>Damages a group by the blast, a moment after the blast started.</summary>
    public static LuMoveResults? Damage(LuGemGroup group, ZoPointInt3d position, LuBoard board, ref ZoRandomGenerator randomSource)
    {
        var damage = group.OnDamaged(position, board, ref randomSource);
        if (damage is null)
            return null;

        damage.DeltaTime = Delay;
        LuMoveResults consequences = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.BasicGemMatchConsequences);
        consequences.AddResultingAction(damage);
        return consequences;
    }
}
