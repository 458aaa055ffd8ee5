namespace Zorlane.Engine.Config;

/// <summary>A documentation text, for tools.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class DocumentationAttribute(string message) : Attribute
{
    public string Message { get; } = message;
}
