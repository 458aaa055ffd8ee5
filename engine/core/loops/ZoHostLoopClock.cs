using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Combines the host's clock with the master runner's phase.</summary>
public sealed class ZoHostLoopClock(Clock clock, ZoLoopRunner master) : IZoLoopClock
{
    public int Frame => clock.Frame;
    public ZoLoopPhase Phase => master.CurrentPhase;
    public float Delta => clock.Delta;
    public float UnscaledDelta => clock.UnscaledDelta;
    public float FixedDelta => clock.FixedDelta;
    public float UnscaledFixedDelta => clock.UnscaledFixedDelta;
}
