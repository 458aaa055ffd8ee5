namespace Lumbrel.Rules;

/// <summary>One kind of record with its pool. Pools are per thread, since whole games run in parallel.</summary>
public abstract class LuMoveResults<T> : LuMoveResults where T : LuMoveResults<T>, new()
{
    [ThreadStatic] private static Stack<T>? _pool;

    private protected static T Take(float deltaTime)
    {
        if (_pool is null || !_pool.TryPop(out var record))
            record = new T();
        record.IsPooled = false;
        record.DeltaTime = deltaTime;
        return record;
    }

    /// <summary>Clears the record's references to the board.</summary>
    private protected virtual void Clear()
    {
    }

    private protected sealed override void ReturnToPool()
    {
        Clear();
        (_pool ??= new Stack<T>()).Push((T)this);
    }
}
