namespace Zorlane.Engine.Media;

/// <param name="animation">The one that stopped.</param>
/// <param name="interrupted">It had not got to its end.</param>
public delegate void AnimationStoppedEventListener(ZoPlayableAnimation animation, bool interrupted);
