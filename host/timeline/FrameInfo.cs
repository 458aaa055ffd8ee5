namespace Zorlane.Host;

public readonly record struct FrameInfo(ulong FrameId, float DeltaTime, float Weight, float EffectiveWeight, float EffectiveSpeed, bool IsPlayback, bool Seeked, bool Looped, bool Held);
