namespace Zorlane.Engine.Media;

/// <summary>Sets the kind of asset that a field with animation data accepts, and whether it also accepts objects of a scene.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AnimationTypeAttribute(Type type, bool allowSceneObjects) : Attribute
{
    public readonly bool AllowSceneObjects = allowSceneObjects;
    public readonly Type Type = type;
}
