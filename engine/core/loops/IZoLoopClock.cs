namespace Zorlane.Engine.Core;

/// <summary>The time as loops see it: the host's clock in a running game, a manually driven one in tests.</summary>
public interface IZoLoopClock
{
    static IZoLoopClock Current { get; set; } = new ZoSteppedClock();

    int Frame { get; }

    /// <summary>The phase that the master runner stepped last. It decides which time step applies.</summary>
    ZoLoopPhase Phase { get; }

    float Delta { get; }
    float UnscaledDelta { get; }
    float FixedDelta { get; }
    float UnscaledFixedDelta { get; }
}
