namespace Zorlane.Engine.Config;

/// <summary>The conditions for a valid value. By default it must be defined, may be empty and has no range.</summary>
[Flags]
public enum ZoValidityChecks
{
    Default = 0,
    Optional = 2,
    NotEmpty = 4,
    Positive = 8,
    Negative = 16,
    CustomRange = 32,
    NotNullChild = 64,
}
