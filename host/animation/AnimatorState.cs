namespace Zorlane.Host;

/// <summary>
/// The current state of an animator: the state's name as a <see cref="NameHash"/>, and the time as a multiple of the clip's
/// length.
/// </summary>
public readonly record struct AnimatorState(int Name, bool Loops, float NormalizedTime);
