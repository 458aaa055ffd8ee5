namespace Zorlane.Engine.Config;

/// <summary>Text that is shown in a font of fixed width.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class MonospaceFontAttribute : Attribute;
