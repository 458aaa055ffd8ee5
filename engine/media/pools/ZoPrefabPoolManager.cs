using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Provides copies of templates and takes them back, so that few objects are created and destroyed during play. Returned copies
/// are reset over a few frames before they can be used again.
/// </summary>
public sealed partial class ZoPrefabPoolManager : ZoEngineBehaviour
{
    private static readonly Vector3 _farAway = new(-1000f, -1000f, 0f);

    /// <summary>Without pooling, objects are created on request and destroyed when they are returned.</summary>
    [FromTemplate] private bool _enablePooling = true;

    /// <summary>The templates' low pool sizes apply to devices with less memory than this, in megabytes.</summary>
    [FromTemplate] private int _lowMemoryLimit;

    [FromTemplate] private List<PooledPrefab> _prefabsToPool = [];

    private readonly Dictionary<string, ZoPrefabPool> _pools = [];
    private Transform _poolTransform = null!;

    /// <summary>The shared manager, or null if there are no pools.</summary>
    public static ZoPrefabPoolManager? Shared =>
        ZoGlobals.Instance.Contains<ZoPrefabPoolManager>() ? ZoGlobals.Instance.Get<ZoPrefabPoolManager>() : null;

    private bool IsLowMemory => Host.Facts.MemoryMegabytes < _lowMemoryLimit;

    /// <summary>Returns a copy below a parent: from its pool, or a new one if the template isn't pooled.</summary>
    public static SceneObject Take(SceneObject prefab, Transform parent) =>
        prefab.Get<ZoPoolablePrefab>() is not null && Shared is { } shared ? shared.GetFromPool(prefab, parent) : GameHost.Current.Scenes.Copy(prefab, parent);

    /// <summary>Returns a copy to its pool, or destroys it if it has none.</summary>
    public static void Release(SceneObject instance)
    {
        if (instance.Get<ZoPoolablePrefab>() is not null && Shared is { } shared)
            shared.ReturnToPool(instance);
        else
            instance.Destroy();
    }

    /// <summary>Creates a pool or adds copies to it, and does the same for the templates that this one spawns.</summary>
    /// <param name="autoPoolMax">The maximum size of the spawned templates' pools, or 0 for no limit.</param>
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

    /// <summary>Adds copies to a pool, if it exists, and to the pools of the templates that this one spawns.</summary>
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

    /// <summary>
    /// Returns a copy in its initial state. Below a parent it is placed at the origin, with the template's scale and rotation.
    /// </summary>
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

    /// <summary>Makes all free copies inactive in the scene.</summary>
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
        // The next screen's manager may already have replaced this one.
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

    /// <summary>
    /// Finds a pool. A pool that was disposed together with all others doesn't count, and the manager creates a new one when
    /// needed.
    /// </summary>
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

    /// <summary>A template with a number of copies to create at the start.</summary>
    public struct PooledPrefab(SceneObject prefab)
    {
        [FromTemplate] public SceneObject Prefab = prefab;
        [FromTemplate] public int NumToPool;
    }
}
