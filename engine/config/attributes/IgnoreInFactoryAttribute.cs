namespace Zorlane.Engine.Config;

/// <summary>Excludes a class from the registry of constructors.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class IgnoreInFactoryAttribute : Attribute;
