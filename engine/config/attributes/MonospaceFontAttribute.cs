namespace Zorlane.Engine.Config;

/// <summary>Text shown in a font of fixed width.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class MonospaceFontAttribute : Attribute;
