/*
 * Marks the start of a step or part of a step and names its kind. GetFromPool takes the entry from
 * the calling thread's pool and sets its kind. The entry itself adds no references to the board,
 * so it needs no Clear of its own.
 */
namespace Lumbrel.Rules;

/// <summary>The root of a step, or of a part of one, with its kind.</summary>
public sealed class LuMoveResultsStateEntry : LuMoveResults<LuMoveResultsStateEntry>
{
    public enum Reason
    {
        LevelStart,
        Spin,
        PieceDrop,
        CoveringGem,
        Matching,
        CheckForGameOver,
        CreatingBurst,
        CombiningBursts,
        FiringCombinedSuperwild,
        FiringBurst,
        AtBottomCheck,
        UsingShifter,
        UsingHammer,
        ReelLaser,
        ChangingSpinsToBursts,
        ChangeDimmerSettings,
        BigGemMatch,
        PostMove,
        RunBoost,
        HopFrogs,
        SpawnFrogs,
        IceMaker,
        SpreadIce,
        LavaMaker,
        SpreadLava,
        SpreadVines,
        BasicGemMatchConsequences,
        PlaceHolder,
        SpreadTiles,
        RunningChompers,
        SwappingBursts,
    }

    /// <summary>
    /// The setter is public, unlike in the other records with a reason, so the kind can still be
    /// changed after GetFromPool.
    /// </summary>
    public Reason Initiator { get; set; }

    public static LuMoveResultsStateEntry GetFromPool(float deltaTime, Reason initiator)
    {
        var record = Take(deltaTime);
        record.Initiator = initiator;
        return record;
    }

    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsStateEntry)}: {Initiator}";
}
