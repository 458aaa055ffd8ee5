/*
 * Assigns points to one gem prototype. LuScoringTable takes the first entry that fits, so a second
 * one for the same prototype has no effect.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>The score for matching one kind of gem.</summary>
public sealed class LuGemScore : ZoDictionary
{
    public readonly ZoStringBackedEnum<LuDefinitionTableGems.Prototype> GemType = new(LuDefinitionTableGems.Prototype.CrateEmpty, ZoEnumType.NonSequential);
    public readonly ZoReadonlyInt Score = new(10);

    public override string GetSummaryString() => GemType.Value.ToString();
}
