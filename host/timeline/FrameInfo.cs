namespace Zorlane.Host;

/// <summary>What a timeline tells its behaviours about the frame.</summary>
/// <param name="FrameId">The same for all that one evaluation tells.</param>
/// <param name="DeltaTime">Seconds since the evaluation before.</param>
/// <param name="Weight">The clip's own.</param>
/// <param name="EffectiveWeight">With all above it.</param>
/// <param name="EffectiveSpeed">With all above it.</param>
/// <param name="IsPlayback">The timeline plays; else somebody moved it by hand.</param>
/// <param name="Seeked">It was set to another time.</param>
/// <param name="Looped">It began again.</param>
/// <param name="Held">It stays at its end.</param>
public readonly record struct FrameInfo(ulong FrameId, float DeltaTime, float Weight, float EffectiveWeight, float EffectiveSpeed, bool IsPlayback, bool Seeked, bool Looped, bool Held);
