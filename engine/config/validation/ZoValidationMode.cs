namespace Zorlane.Engine.Config;

/// <summary>What a forced validation does about an invalid value.</summary>
public enum ZoValidationMode
{
    Silent = 0,
    Fix = 1,
    LogErrors = 2,
    ThrowErrors = 3,
}
