namespace Zorlane.Engine.Config;

/// <summary>The shape of a value's native content; the validator chooses its checks by it.</summary>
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
