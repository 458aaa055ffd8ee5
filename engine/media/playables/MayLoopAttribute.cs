namespace Zorlane.Engine.Media;

/// <summary>
/// Marks an animation of an animator that may loop, since nobody waits for its end. The content build refuses looping
/// clips everywhere else: whoever waits for one would wait for ever.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class MayLoopAttribute : Attribute;
