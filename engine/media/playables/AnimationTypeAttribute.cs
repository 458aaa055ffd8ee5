namespace Zorlane.Engine.Media;

/// <summary>Says what kind of asset a field with animation data takes, and whether things of a scene may stand there.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AnimationTypeAttribute(Type type, bool allowSceneObjects) : Attribute
{
    public readonly bool AllowSceneObjects = allowSceneObjects;
    public readonly Type Type = type;
}
