using System.Globalization;

namespace Zorlane.Engine.Core;

/// <summary>The base of all pools: their statistics, and the list used to empty them together.</summary>
public abstract class ZoObjectPool
{
    protected ZoObjectPool(int maxSize)
    {
        MaxSize = maxSize;
        AllPools.Add(this);
    }

    public static List<ZoObjectPool> AllPools { get; } = [];

    public int MaxSize { get; protected set; }
    public int CreatedCount { get; protected set; }
    public int SavedCount { get; protected set; }
    public int RepooledCount { get; protected set; }
    public int Leaked { get; private set; }
    public int OverflowCount { get; protected set; }

    public abstract int Count { get; }
    public abstract Type PooledType { get; }

    /// <summary>Frees the memory of all pools. A pool that is used afterwards still works but is no longer listed.</summary>
    public static void ClearAll()
    {
        foreach (var pool in AllPools)
            pool.DisposePool();
        AllPools.Clear();
    }

    public abstract void ClearObjects();
    public abstract void DisposePool();

    public void ClearStats() => CreatedCount = SavedCount = RepooledCount = Leaked = OverflowCount = 0;

    public void TrackLeaked() => Leaked++;

    public virtual string ToStatsString() => PooledType + ":" + FormatStats();

    protected string FormatStats() => string.Create(
        CultureInfo.InvariantCulture,
        $"\nPooled   = {Count}\nCreated  = {CreatedCount}\nSaved    = {SavedCount}\nRepooled = {RepooledCount}\nLeaked   = {Leaked}\nOverflow = {OverflowCount}");
}
