namespace Zorlane.Host;

/// <summary>The data about a frame that a timeline passes to its behaviours.</summary>
/// <param name="FrameId">The same for all calls of one evaluation.</param>
/// <param name="DeltaTime">Seconds since the previous evaluation.</param>
/// <param name="Weight">The clip's own weight.</param>
/// <param name="EffectiveWeight">The weight combined with those of all parents.</param>
/// <param name="EffectiveSpeed">The speed combined with those of all parents.</param>
/// <param name="IsPlayback">True if the timeline is playing, false if it was evaluated by hand.</param>
/// <param name="Seeked">The time was set since the previous evaluation.</param>
/// <param name="Looped">The timeline started again.</param>
/// <param name="Held">The timeline stays at its end.</param>
public readonly record struct FrameInfo(ulong FrameId, float DeltaTime, float Weight, float EffectiveWeight, float EffectiveSpeed, bool IsPlayback, bool Seeked, bool Looped, bool Held);
