namespace Zorlane.Engine.Core;

/// <summary>All that loops know of time. The host's clock in a running game, a hand-driven one in tests.</summary>
public interface IZoLoopClock
{
    static IZoLoopClock Current { get; set; } = new ZoSteppedClock();

    int Frame { get; }

    /// <summary>The phase that the master runner stepped last. It decides which of the time steps counts.</summary>
    ZoLoopPhase Phase { get; }

    float Delta { get; }
    float UnscaledDelta { get; }
    float FixedDelta { get; }
    float UnscaledFixedDelta { get; }
}
