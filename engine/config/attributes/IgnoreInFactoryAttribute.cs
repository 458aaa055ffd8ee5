namespace Zorlane.Engine.Config;

/// <summary>A class that the registry of constructors leaves out.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class IgnoreInFactoryAttribute : Attribute;
