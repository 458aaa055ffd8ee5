namespace Zorlane.Engine.Core;

/// <summary>Marks a duration that has to be more than nothing.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotZeroDurationAttribute : Attribute;
