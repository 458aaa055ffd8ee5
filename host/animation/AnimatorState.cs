namespace Zorlane.Host;

/// <summary>Where an animator stands: the state's name as a <see cref="NameHash"/>, and its time in lengths of its clip.</summary>
public readonly record struct AnimatorState(int Name, bool Loops, float NormalizedTime);
