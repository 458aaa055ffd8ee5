namespace Zorlane.Engine.Config;

/// <summary>A value of any enumeration.</summary>
public interface IZoEnum
{
    int ValueAsInt { get; set; }
    Enum ValueAsEnum { get; set; }
    Type UnderlyingEnumType { get; }
    bool IsFlagsEnum { get; }
}
