using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>What matching one kind of gem scores.</summary>
public sealed class LuGemScore : ZoDictionary
{
    public readonly ZoStringBackedEnum<LuDefinitionTableGems.Prototype> GemType = new(ZoEnumType.Sequential);
    public readonly ZoReadonlyInt Score = new(0);
}
