namespace Zorlane.Engine.Core;

/// <summary>Keeps freed objects for reuse, the last returned one first. The code that takes an object has to reset it.</summary>
public sealed class ZoObjectPool<T>(Func<T>? createInstanceDelegate, int maxSize) : ZoObjectPool(maxSize) where T : class
{
    private readonly Func<T> _createInstance = createInstanceDelegate ?? Activator.CreateInstance<T>;
    private readonly Stack<T> _pool = new();

    public ZoObjectPool(int maxSize) : this(createInstanceDelegate: null, maxSize) { }

    public override int Count => _pool.Count;
    public override Type PooledType => typeof(T);

    public T Get()
    {
        if (!_pool.TryPop(out var obj))
        {
            CreatedCount++;
            return _createInstance();
        }

        SavedCount++;
        if (obj is IZoPooled marked)
            marked.IsPooled = false;
        return obj;
    }

    /// <summary>
    /// Takes an object back. Objects that were already returned are ignored, and objects beyond the maximum are dropped.
    /// </summary>
    public void Put(T? obj)
    {
        ZoAssert.AssertIsNotNull(obj);
        if (obj is null || Contains(obj))
            return;

        if (_pool.Count >= MaxSize)
        {
            OverflowCount++;
            return;
        }

        RepooledCount++;
        _pool.Push(obj);
        if (obj is IZoPooled marked)
            marked.IsPooled = true;
    }

    public bool Contains(T? obj)
    {
        if (obj is IZoPooled marked)
            return marked.IsPooled;
        foreach (var pooled in _pool)
        {
            if (ReferenceEquals(pooled, obj))
                return true;
        }
        return false;
    }

    public override void ClearObjects()
    {
        foreach (var obj in _pool)
        {
            if (obj is IZoPooled marked)
                marked.IsPooled = false;
        }
        _pool.Clear();
    }

    public override void DisposePool()
    {
        ClearObjects();
        ClearStats();
    }
}
