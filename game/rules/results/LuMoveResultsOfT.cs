namespace Lumbrel.Rules;

/// <summary>One kind of record with its pool. Each thread has pools of its own, since whole games run beside each other.</summary>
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

    /// <summary>Drops what the record holds of the board.</summary>
    private protected virtual void Clear()
    {
    }

    private protected sealed override void ReturnToPool()
    {
        Clear();
        (_pool ??= new Stack<T>()).Push((T)this);
    }
}
