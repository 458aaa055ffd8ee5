using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Creates a copy of a template below its own object whenever it is switched on.</summary>
public sealed class ZoSpawnPrefab : ZoEngineBehaviour
{
    private const float ReturnDelay = 0.01f;

    [FromTemplate] private SceneObject _prefab = null!;

    /// <summary>The number of copies to prepare for each copy of the template that contains this spawner.</summary>
    [FromTemplate] private float _instancesPooledPerParent = 1f;

    [FromTemplate] private bool returnToPoolOnDisable;

    private Transform _transform = null!;
    private SceneObject? _spawnedInstance;
    private bool _isReturnAwaited;

    public SceneObject Prefab => _prefab;

    public float InstancesPooledPerParent => _instancesPooledPerParent;

    public void ReturnToPool()
    {
        if (_spawnedInstance.IsAlive())
            ZoPrefabPoolManager.Shared?.ReturnToPool(_spawnedInstance);
    }

    protected override void DoValidate() => ZoAssert.IsNotNull(_prefab, "No prefab set on Zo Spawn Prefab.");

    protected override void DoAwake() => _transform = Transform;

    protected override void OnSwitchedOn()
    {
        // If it is switched on again in time, it keeps its copy.
        _isReturnAwaited = false;
        if (!_prefab.IsAlive() || Transform.Children.Count > 0)
            return;
        if (_prefab.Get<ZoPoolablePrefab>() is not null)
        {
            if (ZoPrefabPoolManager.Shared is { } manager)
                _spawnedInstance = manager.GetFromPool(_prefab, _transform);
            return;
        }
        var copy = Host.Scenes.Copy(_prefab, _transform).Transform;
        copy.LocalPosition = Vector3.Zero;
    }

    protected override void OnSwitchedOff()
    {
        if (!returnToPoolOnDisable || !_spawnedInstance.IsAlive() || Transform.Children.Count == 0 || ZoPrefabPoolManager.Shared is null)
            return;
        _isReturnAwaited = true;
        CallLater(ReturnDelay, ReturnIfAwaited);
    }

    private void ReturnIfAwaited()
    {
        if (!_isReturnAwaited)
            return;
        _isReturnAwaited = false;
        // The copy may already have been returned together with a parent and be in use elsewhere.
        if (_spawnedInstance.IsAlive() && _spawnedInstance.Transform.Parent == _transform)
            ReturnToPool();
    }
}
