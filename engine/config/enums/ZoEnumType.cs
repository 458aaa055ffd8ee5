namespace Zorlane.Engine.Config;

/// <summary>How the members of an enumeration may be used by a value.</summary>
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
