namespace Zorlane.Engine.Config;

/// <summary>Which numbers a value of an enumeration may have.</summary>
public enum ZoEnumType
{
    /// <summary>Any number.</summary>
    Unknown = 0,
    /// <summary>Only members.</summary>
    NonSequential = 1,
    /// <summary>Anything from the smallest to the greatest member.</summary>
    Sequential = 2,
    /// <summary>Members are bits that combine.</summary>
    Flags = 3,
}
