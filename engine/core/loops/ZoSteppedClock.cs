namespace Zorlane.Engine.Core;

/// <summary>A clock that stands still until somebody moves it: there is no host, or a test steps the frames.</summary>
public sealed class ZoSteppedClock : IZoLoopClock
{
    public int Frame { get; set; }
    public ZoLoopPhase Phase { get; set; }
    public float Delta { get; set; }
    public float UnscaledDelta { get; set; }
    public float FixedDelta { get; set; }
    public float UnscaledFixedDelta { get; set; }
}
