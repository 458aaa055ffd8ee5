namespace Zorlane.Engine.Config;

/// <summary>The result of a value's last validation.</summary>
public enum ZoValidStatus
{
    Valid = 0,
    Undefined = 1,
    UnexpectedValueInSet = 2,
    LessThanMinimum = 3,
    GreaterThanMaximum = 4,
    Empty = 5,
    InvalidChild = 6,
    NullChild = 7,
    UnexpectedValue = 8,
    DecodeError = 9,
    CustomError = 10,
}
