namespace Zorlane.Engine.Core;

/// <summary>A clock that only moves when it is told to, used without a host and in tests that step the frames.</summary>
public sealed class ZoSteppedClock : IZoLoopClock
{
    public int Frame { get; set; }
    public ZoLoopPhase Phase { get; set; }
    public float Delta { get; set; }
    public float UnscaledDelta { get; set; }
    public float FixedDelta { get; set; }
    public float UnscaledFixedDelta { get; set; }
}
