using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Allows copies of its template to be reused. It belongs on the template's root object.</summary>
public sealed class ZoPoolablePrefab : ZoEngineBehaviour
{
    /// <summary>The name of the pool, which must be unique among the templates.</summary>
    [FromTemplate] private string _tag = "";

    /// <summary>Pools this template together with any template that spawns it.</summary>
    [FromTemplate] private bool _autoPoolPrefab;

    [FromTemplate] private int _lowMaxPoolSize;
    [FromTemplate] private int _maxPoolSize;

    private readonly List<ZoPooledObject> _pooledObjects = [];
    private readonly List<ZoSpawnPrefab> _spawnedPrefabs = [];

    public string PoolTag => _tag;
    public bool AutoPoolPrefab => _autoPoolPrefab;
    public IReadOnlyList<ZoSpawnPrefab> SpawnedPrefabs => _spawnedPrefabs;

    /// <summary>Whether the copy is in its pool or on its way there, and so can't be returned.</summary>
    internal bool IsFree { get; set; }

    /// <summary>The maximum number of free copies in its pool. There is no limit for 0 or less.</summary>
    public int GetMaxPoolSize(bool isLowMemory) => isLowMemory && _lowMaxPoolSize > 0 ? _lowMaxPoolSize : _maxPoolSize;

    /// <summary>Restores everything to the state of a new copy, starting with the deepest objects.</summary>
    public void ResetPooledObjects()
    {
        for (int i = _pooledObjects.Count - 1; i >= 0; i--)
        {
            if (_pooledObjects[i].IsAlive())
                _pooledObjects[i].RestoreCachedValues();
        }
    }

    protected override void DoValidate() => ZoAssert.IsNotNullOrEmpty(_tag);

    protected override void DoAwake()
    {
        _spawnedPrefabs.AddRange(Object.GetAll<ZoSpawnPrefab>(below: true, withInactive: true));
        Cache(Transform);
    }

    private void Cache(Transform transform)
    {
        if (transform.Object.Get<ZoPooledObject>() is { } pooledObject)
        {
            pooledObject.CacheInitialValues();
            _pooledObjects.Add(pooledObject);
        }
        for (int i = 0; i < transform.Children.Count; i++)
            Cache(transform.Children[i]);
    }
}
