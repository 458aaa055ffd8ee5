namespace Zorlane.Engine.Config;

/// <summary>An inspector expands the value's subtree automatically.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class AutoFoldoutAttribute : Attribute;
