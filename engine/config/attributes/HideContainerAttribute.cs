namespace Zorlane.Engine.Config;

/// <summary>An inspector shows the children without the container itself.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class HideContainerAttribute : Attribute;
