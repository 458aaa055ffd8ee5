namespace Zorlane.Engine.Core;

/// <summary>Marks a duration that must not be zero.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotZeroDurationAttribute : Attribute;
