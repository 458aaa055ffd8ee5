namespace Zorlane.Engine.Media;

/// <summary>Marks a field with animation data that may stay empty.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AnimationOptionalAttribute : Attribute;
