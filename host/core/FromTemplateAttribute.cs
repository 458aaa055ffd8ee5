namespace Zorlane.Host;

/// <summary>Marks a field or property that content can fill.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class FromTemplateAttribute : Attribute
{
    /// <summary>Whether this value can be written instead of the whole record.</summary>
    public bool Alone { get; init; }
}
