namespace Zorlane.Engine.Core;

/// <summary>Answered for each new loop. Ignoring it costs nothing; a handle exists only once somebody asks for it.</summary>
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
