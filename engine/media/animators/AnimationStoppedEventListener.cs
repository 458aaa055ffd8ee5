namespace Zorlane.Engine.Media;

/// <param name="animation">The animation that stopped.</param>
/// <param name="interrupted">Whether it stopped before its end.</param>
public delegate void AnimationStoppedEventListener(ZoPlayableAnimation animation, bool interrupted);
