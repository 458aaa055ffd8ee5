using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>
/// A piece that explodes when it is damaged. The behaviour only destroys the piece and describes the blast; the rules play the
/// blast in time, and blasts that arrive at the same time in the order in which they were added.
/// </summary>
public abstract class Burst : ILuDamagedBehavior
{
    public LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        ref ZoRandomGenerator randomSource)
    {
        var burst = ownerGroup.OnFullyMatched(position, board, ref randomSource);
        if (burst is not null)
            Fire(position, board, burst);
        return burst;
    }

    /// <summary>Adds the directions of the blast. All that they hit is reported below the burst's own record.</summary>
    protected abstract void Fire(ZoPointInt3d center, LuBoard board, LuMoveResults burst);
}
