namespace Zorlane.Engine.Config;

/// <summary>An inspector opens the value's subtree by itself.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class AutoFoldoutAttribute : Attribute;
