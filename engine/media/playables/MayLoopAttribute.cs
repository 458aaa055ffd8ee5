namespace Zorlane.Engine.Media;

/// <summary>
/// Marks an animation of an animator that may loop because no code waits for its end. The content build rejects all other looping
/// clips, because waiting for one would never end.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class MayLoopAttribute : Attribute;
