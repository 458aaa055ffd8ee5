namespace Zorlane.Host;

/// <summary>Information about the frame that a timeline passes to its behaviours.</summary>
/// <param name="FrameId">The same for all calls of one evaluation.</param>
/// <param name="DeltaTime">Seconds since the previous evaluation.</param>
/// <param name="Weight">The clip's own weight.</param>
/// <param name="EffectiveWeight">The weight including everything above the clip.</param>
/// <param name="EffectiveSpeed">The speed including everything above the clip.</param>
/// <param name="IsPlayback">Whether the timeline is playing. Otherwise its time was set by hand.</param>
/// <param name="Seeked">Whether it was set to another time.</param>
/// <param name="Looped">Whether it started again.</param>
/// <param name="Held">Whether it stays at its end.</param>
public readonly record struct FrameInfo(ulong FrameId, float DeltaTime, float Weight, float EffectiveWeight, float EffectiveSpeed, bool IsPlayback, bool Seeked, bool Looped, bool Held);
