namespace Zorlane.Host;

/// <summary>Marks a field or property that content may fill.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class FromTemplateAttribute : Attribute
{
    /// <summary>The record that holds it may be written as this value alone.</summary>
    public bool Alone { get; init; }
}
