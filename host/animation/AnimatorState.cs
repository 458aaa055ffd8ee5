namespace Zorlane.Host;

public readonly record struct AnimatorState(int Name, bool Loops, float NormalizedTime);
