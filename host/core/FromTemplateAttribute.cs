namespace Zorlane.Host;

/// <summary>Marks a field or property that templates and settings files may fill.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class FromTemplateAttribute : Attribute
{
    /// <summary>A file may write this value alone in place of the whole record.</summary>
    public bool Alone { get; init; }
}
