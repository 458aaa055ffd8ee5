namespace Zorlane.Engine.Core;

/// <summary>Marks a duration that has to end.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotInfiniteDurationAttribute : Attribute;
