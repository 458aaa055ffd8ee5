namespace Zorlane.Engine.Core;

/// <summary>The text that a tool shows beside a field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TooltipAttribute(string text) : Attribute
{
    public string Text { get; } = text;
}
