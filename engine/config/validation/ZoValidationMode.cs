namespace Zorlane.Engine.Config;

/// <summary>How a forced validation treats an invalid value.</summary>
public enum ZoValidationMode
{
    Silent = 0,
    Fix = 1,
    LogErrors = 2,
    ThrowErrors = 3,
}
