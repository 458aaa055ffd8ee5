using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>
/// A piece that blows up when it is damaged. It only uses itself up and describes its blast; the board's rules play the
/// blast in time, at equal times in the order in which its directions were added.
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

    /// <summary>Adds the directions of the blast; everything that they hit is reported under the burst's own end.</summary>
    protected abstract void Fire(ZoPointInt3d center, LuBoard board, LuMoveResults burst);
}
