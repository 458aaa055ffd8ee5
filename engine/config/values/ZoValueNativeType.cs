namespace Zorlane.Engine.Config;

/// <summary>The type of a value's native content, by which the validator chooses its checks.</summary>
public enum ZoValueNativeType
{
    Int = 0,
    Float = 1,
    Double = 2,
    Bool = 3,
    String = 4,
    UtcDateTime = 5,
    TimeSpan = 6,
    Enum = 7,
    Dictionary = 8,
    List = 9,
    Union = 10,
}
