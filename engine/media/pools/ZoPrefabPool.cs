/*
 * Keeps unused copies of one template on a stack. Copies enter through PoolPrefabs or Put and
 * leave through Get, trimming or clearing, while Push and Get keep the IsFree flag on the copy in
 * step with the stack. MaxSize limits only the free copies, not those in use. After DisposePool
 * the template is gone, and the manager treats the pool as missing.
 */
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>The free copies of one template.</summary>
public sealed class ZoPrefabPool : ZoObjectPool
{
    private readonly Stack<SceneObject> _pool = new();
    private readonly bool _isMaxSizeFixed;
    private SceneObject? _pooledPrefab;

    public ZoPrefabPool(ZoPoolablePrefab prefab, Transform parent, int numToPool, int maxSize, bool isMaxSizeFixed) : base(maxSize)
    {
        // This field and the template must be set before PoolPrefabs, which reads both.
        _isMaxSizeFixed = isMaxSizeFixed;
        _pooledPrefab = prefab.Object;
        PoolPrefabs(parent, numToPool);
    }

    public override int Count => _pool.Count;

    public override Type PooledType => typeof(SceneObject);

    public bool IsDisposed => _pooledPrefab is null;

    private SceneObject PooledPrefab
    {
        get
        {
            ZoAssert.IsNotNull(_pooledPrefab, "Pooled prefab == null.  Prefab pool was used after being disposed.");
            return _pooledPrefab!;
        }
    }

    /// <summary>Creates free copies. A pool without a fixed size may grow; a fixed one stops when it is full.</summary>
    public void PoolPrefabs(Transform parent, int numToPool)
    {
        for (int i = 0; i < numToPool; i++)
        {
            // With 10 free copies and a maximum of 10, a request for 5 raises the maximum to 20
            // and leaves 15 copies. A fixed pool would create none.
            if (_pool.Count >= MaxSize)
            {
                if (_isMaxSizeFixed)
                    return;
                MaxSize += 2 * numToPool;
            }
            CreatedCount++;
            Push(GameHost.Current.Scenes.Copy(PooledPrefab, parent));
        }
    }

    /// <summary>Returns the copy that was returned last, or a new one without a parent.</summary>
    public SceneObject Get()
    {
        while (_pool.TryPop(out var instance))
        {
            if (!instance.IsAlive())
                continue;
            SavedCount++;
            SetFree(instance, false);
            return instance;
        }
        CreatedCount++;
        return GameHost.Current.Scenes.Copy(PooledPrefab);
    }

    public void Put(SceneObject instance)
    {
        ZoAssert.IsNotNull(instance);
        // Stacking a copy twice would hand it to two users. The search takes longer the more free
        // copies there are.
        if (Contains(instance))
            return;
        if (_pool.Count < MaxSize)
        {
            RepooledCount++;
            Push(instance);
            return;
        }
        OverflowCount++;
        instance.Destroy();
    }

    public bool Contains(SceneObject? instance) => instance is not null && _pool.Contains(instance);

    public void TrimPrefabs(int desiredPoolSize)
    {
        while (_pool.Count > desiredPoolSize)
            _pool.Pop().Destroy();
        // Trimming to 4 leaves room for 8. Trimming to 0 makes Put destroy what it gets until
        // PoolPrefabs raises the maximum again.
        if (!_isMaxSizeFixed)
            MaxSize = 2 * desiredPoolSize;
    }

    /// <summary>
    /// Unlike DisposePool, this keeps the template, so Get can go on making copies.
    /// </summary>
    public override void ClearObjects()
    {
        while (_pool.TryPop(out var instance))
            instance.Destroy();
    }

    public override void DisposePool()
    {
        _pooledPrefab = null;
        ClearObjects();
        ClearStats();
    }

    public override string ToStatsString() => PooledType.Name + " (" + PooledPrefab.Name + "):" + FormatStats();

    private void Push(SceneObject instance)
    {
        // Copies from ReturnToPool already carry the flag, but new ones and those taken from
        // spawners get it only here.
        SetFree(instance, true);
        _pool.Push(instance);
    }

    private static void SetFree(SceneObject instance, bool isFree)
    {
        if (instance.Get<ZoPoolablePrefab>() is { } poolable)
            poolable.IsFree = isFree;
    }
}
