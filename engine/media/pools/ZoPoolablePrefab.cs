using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Lets copies of its template be used again. It stands on the template's root.</summary>
public sealed class ZoPoolablePrefab : ZoEngineBehaviour
{
    /// <summary>Names the pool; no two templates have the same.</summary>
    [FromTemplate] private string _tag = "";

    /// <summary>Pool it together with whatever template makes it appear.</summary>
    [FromTemplate] private bool _autoPoolPrefab;

    [FromTemplate] private int _lowMaxPoolSize;
    [FromTemplate] private int _maxPoolSize;

    private readonly List<ZoPooledObject> _pooledObjects = [];
    private readonly List<ZoSpawnPrefab> _spawnedPrefabs = [];

    public string PoolTag => _tag;
    public bool AutoPoolPrefab => _autoPoolPrefab;
    public IReadOnlyList<ZoSpawnPrefab> SpawnedPrefabs => _spawnedPrefabs;

    /// <summary>In its pool, or on the way there: nobody's to give back.</summary>
    internal bool IsFree { get; set; }

    /// <summary>The most free copies that its pool keeps; 0 or less: as many as it needs.</summary>
    public int GetMaxPoolSize(bool isLowMemory) => isLowMemory && _lowMaxPoolSize > 0 ? _lowMaxPoolSize : _maxPoolSize;

    /// <summary>Puts everything back as it was when the copy was new, what lies deeper first.</summary>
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
