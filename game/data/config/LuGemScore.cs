using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>What matching one kind of gem scores.</summary>
public sealed class LuGemScore : ZoDictionary
{
    public readonly ZoStringBackedEnum<LuDefinitionTableGems.Prototype> GemType = new(LuDefinitionTableGems.Prototype.CrateEmpty, ZoEnumType.NonSequential);
    public readonly ZoReadonlyInt Score = new(10);

    public override string GetSummaryString() => GemType.Value.ToString();
}
