namespace Zorlane.Engine.Config;

/// <summary>Compares the application's build number, on the left side, with a command's.</summary>
public enum ZoCommandOperators
{
    Equals = 0,
    NotEquals = 1,
    GreaterThan = 2,
    GreaterThanEquals = 3,
    LessThan = 4,
    LessThanEquals = 5,
}
