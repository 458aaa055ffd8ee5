namespace Zorlane.Engine.Core;

/// <summary>Returned for each new loop. Ignoring it costs nothing, because a handle is only created on request.</summary>
public struct ZoLoopHandleCreator
{
    private readonly ZoLoopController _controller;

    public ZoLoopHandleCreator(ZoLoopController controller, ZoLoopNode loop)
    {
        ZoAssert.AssertIsNotNull(controller);
        ZoAssert.AssertIsNotNull(loop);
        _controller = controller;
        Loop = loop;
    }

    public ZoLoopNode Loop { get; set; }

    public readonly ZoLoopHandle CreateHandle() => ZoLoopHandle.GetFromPool(_controller, Loop);
}
