using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A burst that sends out rockets. Each flies until something stops it.</summary>
public abstract class RocketBurst : Burst
{
    protected sealed override void Fire(ZoPointInt3d center, LuBoard board, LuMoveResults burst) =>
        Launch(new Rockets(center, board, burst));

    protected abstract void Launch(Rockets rockets);
}
