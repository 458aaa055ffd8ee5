namespace Zorlane.Engine.Core;

/// <summary>
/// Stops, restarts and queries a loop after its start. While a handle is held, an ended loop stays in its controller (in limbo).
/// Releasing the handle ends the loop. Release a handle once and don't use it afterwards, because it returns to a pool.
/// </summary>
public sealed class ZoLoopHandle : IDisposable, IZoPooled
{
    public const int UnassignedId = -1;

    private static readonly ZoObjectPool<ZoLoopHandle> Pool = new(() => new ZoLoopHandle(), maxSize: 1000);
    private static int _nextId;

    // Loops and controllers are reused without notice. Their ids show whether they are still the same.
    private int _loopId = UnassignedId;
    private int _containerId = UnassignedId;

    public ZoLoopNode? Loop { get; private set; }
    public ZoLoopController? Controller { get; private set; }

    public bool Playing => Valid(Loop) && Loop!.Playing && Valid(Controller) && Controller!.Playing;
    public bool Paused => Valid(Loop) && Loop!.Paused && Valid(Controller) && Controller!.Paused;
    public bool Stopped => Valid(Loop) && Loop!.Stopped;

    bool IZoPooled.IsPooled { get; set; }

    /// <summary>Loops and controllers share one counter, which starts at 1.</summary>
    public static int GetNextId() => ++_nextId;

    public static ZoLoopHandle GetFromPool(ZoLoopController controller, ZoLoopNode loop)
    {
        ZoAssert.AssertIsNotNull(controller);
        ZoAssert.AssertIsNotNull(loop);
        var handle = Pool.Get();
        handle.Loop = loop;
        handle._loopId = loop.Id;
        handle.Controller = controller;
        handle._containerId = controller.Id;
        loop.HasHandle = true;
        return handle;
    }

    public bool Valid(ZoLoopNode? loop) => loop is not null && loop.Id == _loopId;

    public bool Valid(ZoLoopController? controller) => controller is not null && controller.Id == _containerId;

    /// <summary>Starts a loop that isn't running from its beginning.</summary>
    public void Start()
    {
        if (!Playing)
            Restart();
    }

    public void Restart()
    {
        if (Valid(Loop))
            Loop!.Restart();
    }

    public void Stop()
    {
        if (Valid(Loop))
            Loop!.Stop();
    }

    /// <summary>Releases the handle, if there is one, and clears the variable.</summary>
    public static void Release(ref ZoLoopHandle? handle)
    {
        handle?.Dispose();
        handle = null;
    }

    public void Dispose()
    {
        if (Loop is not null)
        {
            Stop();
            Loop.HasHandle = false;
        }
        _loopId = _containerId = UnassignedId;
        Loop = null;
        Controller = null;
        Pool.Put(this);
    }
}
