using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

public sealed partial class LuBoard
{
    private List<BurstDirection> _pendingBursts = [];
    private int _nextProjectileID;

    /// <summary>Gives a projectile its number and queues it when it has something to hit.</summary>
    public int AddBurstDirection(BurstDirection newDirection)
    {
        newDirection.ProjectileID = _nextProjectileID++;
        if (newDirection.PendingPoints.Count > 0)
            _pendingBursts.Add(newDirection);
        return newDirection.ProjectileID;
    }

    /// <summary>Hands over the queue and starts a new one.</summary>
    public List<BurstDirection> GrabPendingBursts()
    {
        var pending = _pendingBursts;
        _pendingBursts = [];
        return pending;
    }

    /// <summary>How many useful squares a burst would hit from here.</summary>
    public int CountBurstViability(ZoPointInt3d origin, LuDefinitionTableGems.Prototype burstType, LuGameLogic logic) => throw new NotImplementedException();

    /// <summary>The connected groups that pass, from a square on; a limit of 0 finds all.</summary>
    public List<ZoPointInt3d> CountContiguousGems(ZoPointInt3d initialPoint, LuGemFilter criteria, LuGemFilter? bannedCriteria, int countLimit)
        => throw new NotImplementedException();
}
