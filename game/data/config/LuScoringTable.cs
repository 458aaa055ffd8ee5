using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Scores and bonuses of all levels.</summary>
public sealed class LuScoringTable : ZoDictionary
{
    public readonly ZoReadonlyInt BonusPerSecond = new(1);
    public readonly ZoReadonlyInt BonusForReelClear = new(500);
    public readonly ZoReadonlyInt BonusPerUnusedSpin = new(2000);
    public readonly ZoReadonlyInt PayForSpinCost = new(2000);
    public readonly ZoReadonlyInt PayForSpinCostIncrease = new(2000);
    public readonly ZoReadonlyInt VictoryBonus = new(2000);
    [AutoFoldout] public readonly ZoList<LuGemScore> GemScores = new();

    /// <summary>One per level set: simple, moderate, complex.</summary>
    public readonly ZoList<ZoReadonlyInt> ComplexityMultipliers = new(ZoValidityChecks.NotEmpty);

    /// <summary>Returns the score of the first entry for the prototype, or 0 if there is none.</summary>
    public int GetScoreForMechanic(LuDefinitionTableGems.Prototype prototype)
    {
        foreach (var entry in GemScores)
        {
            if (entry.GemType.Value == prototype)
                return entry.Score;
        }
        return 0;
    }
}
