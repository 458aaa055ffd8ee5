using Zorlane.Engine.Core;

namespace Zorlane.Engine.Tests;

public class ZoObjectPoolTests
{
    private class Plain;

    private sealed class Marked : Plain, IZoPooled
    {
        public bool IsPooled { get; set; }
    }

    [Test]
    public void KeepsTheLastReturnedOnTopAndCountsOverflow([Values] bool marked)
    {
        var pool = new ZoObjectPool<Plain>(() => marked ? new Marked() : new Plain(), maxSize: 2);
        var (a, b, c) = (pool.Get(), pool.Get(), pool.Get());
        foreach (var it in new[] { a, a, b, c })
            pool.Put(it);

        Assert.That((pool.Count, pool.CreatedCount, pool.RepooledCount, pool.OverflowCount), Is.EqualTo((2, 3, 2, 1)));
        Assert.That(pool.Get(), Is.SameAs(b));
        Assert.That(pool.Get(), Is.SameAs(a));
        Assert.That(pool.SavedCount, Is.EqualTo(2));
    }

    [Test]
    public void ClearAllEmptiesEveryPoolAndForgetsThem()
    {
        var pool = new ZoObjectPool<Marked>(maxSize: 5);
        var it = pool.Get();
        pool.Put(it);
        ZoObjectPool.ClearAll();
        Assert.That(ZoObjectPool.AllPools, Is.Empty);
        Assert.That(pool.ToStatsString(), Is.EqualTo(
            typeof(Marked) + ":\nPooled   = 0\nCreated  = 0\nSaved    = 0\nRepooled = 0\nLeaked   = 0\nOverflow = 0"));

        pool.Put(it);
        Assert.That(pool.Get(), Is.SameAs(it));
    }
}
