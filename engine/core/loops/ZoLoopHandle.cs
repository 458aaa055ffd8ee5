namespace Zorlane.Engine.Core;

/// <summary>
/// Lets whoever started a loop stop, restart and query it. While a handle is held, an ended loop stays in its controller
/// (in limbo); releasing the handle ends the loop. Release it once and forget it: it goes back to a pool.
/// </summary>
public sealed class ZoLoopHandle : IDisposable, IZoPooled
{
    public const int UnassignedId = -1;

    private static readonly ZoObjectPool<ZoLoopHandle> Pool = new(() => new ZoLoopHandle(), maxSize: 1000);
    private static int _nextId;

    // Loops and controllers are reused without telling anybody; their ids show whether they still are the same.
    private int _loopId = UnassignedId;
    private int _containerId = UnassignedId;

    public ZoLoopNode? Loop { get; private set; }
    public ZoLoopController? Controller { get; private set; }

    public bool Playing => Valid(Loop) && Loop!.Playing && Valid(Controller) && Controller!.Playing;
    public bool Paused => Valid(Loop) && Loop!.Paused && Valid(Controller) && Controller!.Paused;
    public bool Stopped => Valid(Loop) && Loop!.Stopped;

    bool IZoPooled.IsPooled { get; set; }

    /// <summary>One counter for loops and controllers; the first id is 1.</summary>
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

    /// <summary>Runs a loop that is not playing from its beginning.</summary>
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

    /// <summary>Releases a handle, if one is held, and forgets it.</summary>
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
