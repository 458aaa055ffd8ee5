namespace Zorlane.Engine.Core;

/// <summary>What a tool shows beside a field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TooltipAttribute(string text) : Attribute
{
    public string Text { get; } = text;
}
