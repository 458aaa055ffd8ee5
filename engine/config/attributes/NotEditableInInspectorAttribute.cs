namespace Zorlane.Engine.Config;

/// <summary>A field that an inspector shows but can't change.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotEditableInInspectorAttribute(bool forceShow = false) : Attribute
{
    public bool ForceShow { get; } = forceShow;
}
