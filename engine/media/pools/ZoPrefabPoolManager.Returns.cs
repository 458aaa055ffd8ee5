/*
 * Moves returned copies out of the scene at once and cleans them up in the background.
 * ReturnToPool marks and queues a copy and makes sure that ProcessReturns is running. That loop
 * takes up to 50 copies, starts a ResetPrefab loop for each, waits for all of them and one step
 * more, and only then hands the copies to their pools. IsFree is set from the start, so a second
 * return in the meantime is ignored.
 */
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Takes copies back in batches and resets each batch over several frames.</summary>
public sealed partial class ZoPrefabPoolManager
{
    public const int PrefabQueueBatchSize = 50;

    private readonly Queue<ZoPoolablePrefab> _prefabsToReturn = new();
    private readonly List<ZoPoolablePrefab> _batchedPrefabs = new(PrefabQueueBatchSize);
    private ZoLoopHandle? _returnLoopHandle;
    /// <summary>
    /// Hands one copy to the ResetPrefab loop being started, because the iterator takes no
    /// arguments.
    /// </summary>
    private ZoPoolablePrefab? _prefabToReset;

    /// <summary>
    /// Takes a copy back. It disappears from the caller's scene at once but only becomes available some frames later.
    /// </summary>
    public void ReturnToPool(SceneObject instance)
    {
        if (!_enablePooling)
        {
            instance.Destroy();
            return;
        }
        var poolable = instance.Get<ZoPoolablePrefab>();
        ZoAssert.IsNotNull(poolable);

        // Otherwise the copy might already be in use again when a second return is processed.
        if (poolable is null or { IsFree: true })
            return;
        poolable.IsFree = true;
        instance.Transform.SetParent(_poolTransform);
        _prefabsToReturn.Enqueue(poolable);
        // A running loop finds the new entry by itself, since it checks the queue again after each
        // batch.
        if (_returnLoopHandle is null)
            _returnLoopHandle = StartLoop(ProcessReturns, "Process Return To Pool Queue", immediateFirstStep: false, ZoLoopPhase.Update).CreateHandle();
        else if (_returnLoopHandle.Stopped)
            _returnLoopHandle.Restart();
    }

    private IEnumerator<ZoYieldInstruction?> ProcessReturns()
    {
        // 120 waiting copies go through as 50, 50 and 20. Returns that arrive during a batch wait
        // for the next one.
        while (_prefabsToReturn.Count > 0)
        {
            while (_batchedPrefabs.Count < PrefabQueueBatchSize && _prefabsToReturn.TryDequeue(out var returned))
                _batchedPrefabs.Add(returned);
            yield return ResetBatch();
            yield return ZoYield.Continue;
            foreach (var prefab in _batchedPrefabs)
                Put(prefab);
            _batchedPrefabs.Clear();
        }
    }

    /// <summary>Resets all copies of the batch in parallel and waits for the slowest one.</summary>
    private ZoYieldInstruction ResetBatch()
    {
        var waits = ZoYield.ContinueImmediately;
        foreach (var prefab in _batchedPrefabs)
        {
            _prefabToReset = prefab;
            // The first step must run inside StartLoop: it reads _prefabToReset, which the next
            // turn overwrites.
            waits += ZoYield.WaitForLoop(StartLoop(ResetPrefab, "Reset Prefab", immediateFirstStep: true, ZoLoopPhase.Update));
        }
        return waits;
    }

    private IEnumerator<ZoYieldInstruction?> ResetPrefab()
    {
        var prefab = _prefabToReset!;
        _prefabToReset = null;
        yield return ZoYield.Continue;
        // Spawned copies leave before their parent is reset, one per step: a copy with three
        // spawners holding one child each waits four steps in all, one without any waits one.
        for (int i = prefab.SpawnedPrefabs.Count - 1; i >= 0; i--)
        {
            if (prefab.SpawnedPrefabs[i] is var spawner && spawner.IsAlive() && TryReturnSpawned(spawner))
                yield return ZoYield.Continue;
        }
        if (prefab.IsAlive())
            prefab.ResetPooledObjects();
    }

    /// <summary>
    /// True means that the child was pooled or destroyed and the caller should pause. With no child
    /// or several, nothing is moved and the result is false.
    /// </summary>
    private bool TryReturnSpawned(ZoSpawnPrefab spawner)
    {
        var children = spawner.Transform.Children;
        if (children.Count > 1)
            ZoDebug.LogError("ZoSpawnPrefab on {0} has more than one child object! This is unsupported.", spawner.Name);
        if (children.Count != 1)
            return false;
        var child = children[0].Object;
        if (child.Get<ZoPoolablePrefab>() is not { } poolable)
        {
            child.Destroy();
            return true;
        }
        child.Transform.SetParent(_poolTransform);
        poolable.ResetPooledObjects();
        Put(poolable);
        return true;
    }

    private void Put(ZoPoolablePrefab prefab)
    {
        // The copy may have been destroyed in the steps since its return. One without a usable
        // pool, for example after disposal, is destroyed below.
        if (!prefab.IsAlive())
            return;
        if (FindPool(prefab) is { } pool)
            pool.Put(prefab.Object);
        else
            prefab.Object.Destroy();
    }
}
