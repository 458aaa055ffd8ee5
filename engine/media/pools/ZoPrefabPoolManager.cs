using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Hands out copies of templates and takes them back, so that play makes and destroys few objects. What comes back is put in
/// order over a few frames before it can be taken again.
/// </summary>
public sealed partial class ZoPrefabPoolManager : ZoEngineBehaviour
{
    private static readonly Vector3 _farAway = new(-1000f, -1000f, 0f);

    /// <summary>Without pooling everything is made when it is wanted and destroyed when it is given back.</summary>
    [FromTemplate] private bool _enablePooling = true;

    /// <summary>Megabytes of memory below which the templates' low sizes count.</summary>
    [FromTemplate] private int _lowMemoryLimit;

    [FromTemplate] private List<PooledPrefab> _prefabsToPool = [];

    private readonly Dictionary<string, ZoPrefabPool> _pools = [];
    private Transform _poolTransform = null!;

    /// <summary>The one that everybody shares; none where nothing is pooled.</summary>
    public static ZoPrefabPoolManager? Shared =>
        ZoGlobals.Instance.Contains<ZoPrefabPoolManager>() ? ZoGlobals.Instance.Get<ZoPrefabPoolManager>() : null;

    private bool IsLowMemory => Host.Facts.MemoryMegabytes < _lowMemoryLimit;

    /// <summary>A copy below a parent: from its pool, or a new one of what isn't pooled.</summary>
    public static SceneObject Take(SceneObject prefab, Transform parent) =>
        prefab.Get<ZoPoolablePrefab>() is not null && Shared is { } shared ? shared.GetFromPool(prefab, parent) : GameHost.Current.Scenes.Copy(prefab, parent);

    /// <summary>Gives a copy back to its pool, or destroys what has none.</summary>
    public static void Release(SceneObject instance)
    {
        if (instance.Get<ZoPoolablePrefab>() is not null && Shared is { } shared)
            shared.ReturnToPool(instance);
        else
            instance.Destroy();
    }

    /// <summary>Makes a pool, or fills it further, together with those of the templates that this one makes appear.</summary>
    /// <param name="autoPoolMax">The greatest size of those; 0: as great as need be.</param>
    public ZoPrefabPool CreatePrefabPool(SceneObject prefab, int numToPool, int autoPoolMax)
    {
        var poolable = GetPoolable(prefab, "Attempted to create pool for prefab {0}");
        var pool = FindPool(poolable);
        if (pool is null)
            pool = AddPool(poolable, numToPool, maxSize: 2 * numToPool, isMaxSizeFixed: false);
        else if (_enablePooling)
            pool.PoolPrefabs(_poolTransform, numToPool);
        PoolSpawnedPrefabs(prefab, numToPool, autoPoolMax);
        return pool;
    }

    /// <summary>Fills a pool further, if there is one, and those of the templates that this one makes appear.</summary>
    public void PoolPrefabs(SceneObject prefab, int numToPool, int autoPoolMax)
    {
        var poolable = GetPoolable(prefab, "Attempted to pool prefab {0}");
        if (_enablePooling)
            FindPool(poolable)?.PoolPrefabs(_poolTransform, numToPool);
        PoolSpawnedPrefabs(prefab, numToPool, autoPoolMax);
    }

    public void TrimPrefabs(SceneObject prefab, int desiredPoolSize) =>
        FindPool(GetPoolable(prefab, "Attempted to trim prefab {0} from pool"))?.TrimPrefabs(desiredPoolSize);

    public bool DoesPoolExist(SceneObject prefab) => FindPool(GetPoolable(prefab, "Attempted to find pool for prefab {0}")) is not null;

    public int GetPoolSize(SceneObject prefab) => FindPool(GetPoolable(prefab, "Attempted to get pool size for prefab {0}"))?.Count ?? 0;

    /// <summary>A copy as good as new. Below a parent it stands at its origin, as large and as turned as the template.</summary>
    public SceneObject GetFromPool(SceneObject prefab, Transform? parent)
    {
        var pool = FindPool(GetPoolable(prefab, "Attempted to get prefab {0} from pool")) ?? CreatePrefabPool(prefab, numToPool: 1, autoPoolMax: 0);
        var instance = pool.Get();
        if (parent is null)
            return instance;
        var transform = instance.Transform;
        transform.SetParent(parent, keepWorldPlace: false);
        transform.LocalPosition = Vector3.Zero;
        transform.LocalScale = prefab.Transform.LocalScale;
        transform.LocalRotation = prefab.Transform.LocalRotation;
        return instance;
    }

    /// <summary>From now on free copies aren't active in the scene.</summary>
    public void DisablePoolContainer() => _poolTransform.Object.Active = false;

    protected override void DoValidate()
    {
        foreach (var entry in _prefabsToPool)
        {
            ZoAssert.IsNotNull(entry.Prefab);
            ZoAssert.IsTrue(entry.NumToPool > 0);
        }
    }

    protected override void DoAwake()
    {
        _poolTransform = Host.Scenes.Create("PrefabPool").Transform;
        _poolTransform.Position = _farAway;
        _poolTransform.SetParent(Transform);
        ZoGlobals.Instance.Set(this);
        foreach (var entry in _prefabsToPool)
            CreatePrefabPool(entry.Prefab, entry.NumToPool, autoPoolMax: 0);
    }

    protected override void OnDestroyed()
    {
        // The next screen's manager may have taken the place already.
        if (Shared == this)
            ZoGlobals.Instance.Remove<ZoPrefabPoolManager>();
        ZoLoopHandle.Release(ref _returnLoopHandle);
    }

    private static ZoPoolablePrefab GetPoolable(SceneObject prefab, string attempt)
    {
        var poolable = prefab.Get<ZoPoolablePrefab>();
        ZoAssert.IsNotNull(
            poolable,
            attempt + ", but no ZoPoolablePrefab component found. All pooled prefabs must have a ZoPoolablePrefab component attached at the root level.",
            prefab.Name);
        return poolable!;
    }

    /// <summary>A pool that was disposed of with all others counts as none: the manager makes a new one when it is needed.</summary>
    private ZoPrefabPool? FindPool(ZoPoolablePrefab poolable) =>
        _pools.TryGetValue(poolable.PoolTag, out var pool) && !pool.IsDisposed ? pool : null;

    private ZoPrefabPool AddPool(ZoPoolablePrefab poolable, int numToPool, int maxSize, bool isMaxSizeFixed)
    {
        int limit = poolable.GetMaxPoolSize(IsLowMemory);
        var pool = _enablePooling
            ? new ZoPrefabPool(poolable, _poolTransform, numToPool, limit > 0 ? limit : maxSize, limit > 0 || isMaxSizeFixed)
            : new ZoPrefabPool(poolable, _poolTransform, numToPool: 0, maxSize: 0, isMaxSizeFixed: true);
        _pools[poolable.PoolTag] = pool;
        return pool;
    }

    private void PoolSpawnedPrefabs(SceneObject prefab, int numToPool, int autoPoolMax)
    {
        foreach (var spawner in prefab.GetAll<ZoSpawnPrefab>(below: true, withInactive: true))
        {
            if (spawner.Prefab?.Get<ZoPoolablePrefab>() is not { AutoPoolPrefab: true } spawned)
                continue;
            int count = (int)MathF.Ceiling(spawner.InstancesPooledPerParent * numToPool);
            if (FindPool(spawned) is not { } pool)
                AddPool(spawned, count, autoPoolMax > 0 ? autoPoolMax : 2 * numToPool, isMaxSizeFixed: autoPoolMax > 0);
            else if (_enablePooling)
                pool.PoolPrefabs(_poolTransform, count);
        }
    }

    /// <summary>A template to have copies of from the start.</summary>
    public struct PooledPrefab(SceneObject prefab)
    {
        [FromTemplate] public SceneObject Prefab = prefab;
        [FromTemplate] public int NumToPool;
    }
}
