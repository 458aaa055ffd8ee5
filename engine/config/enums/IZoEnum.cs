namespace Zorlane.Engine.Config;

/// <summary>An enumeration value whatever its enumeration.</summary>
public interface IZoEnum
{
    int ValueAsInt { get; set; }
    Enum ValueAsEnum { get; set; }
    Type UnderlyingEnumType { get; }
    bool IsFlagsEnum { get; }
}
