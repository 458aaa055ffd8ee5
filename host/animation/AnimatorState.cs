namespace Zorlane.Host;

/// <summary>The state of an animator: its name as a <see cref="NameHash"/>, and its time as a multiple of the clip's length.</summary>
public readonly record struct AnimatorState(int Name, bool Loops, float NormalizedTime);
