using Lumbrel.Behaviours;

namespace Lumbrel.Rules;

public sealed partial class LuGemPiece
{
    public ILuSpawnedBehavior? SpawnedBehavior { get; set; }
    public ILuMatchSpreadBehavior? MatchSpreadBehavior { get; set; }
    public ILuHitByBurstBehavior? HitByBurstBehavior { get; set; }
    public ILuSuperwildSpreadBehavior? SuperwildSpreadBehavior { get; set; }
    public ILuDamagedBehavior? DamagedBehavior { get; set; }
    public ILuChompedBehavior? ChompedBehavior { get; set; }
    public ILuFullyMatchedBehavior? FullyMatchedBehavior { get; set; }
    public ILuSpreadFromMatchBehavior? SpreadFromMatchBehavior { get; set; }
    public ILuRevealedBehavior? RevealedBehavior { get; set; }
    public ILuSpaceBelowBehavior? SpaceBelowBehavior { get; set; }
    public ILuSpaceBelowBehavior? DiagonalSpaceBelowBehavior { get; set; }
    public ILuAtBottomBehavior? AtBottomBehavior { get; set; }
    public ILuMatchSizeBehavior? MatchSizeBehavior { get; set; }
    public ILuMatchSizeBehavior? BurstSizeBehavior { get; set; }
    public ILuMatchInSquareBehavior? MatchInSquareBehavior { get; set; }
    public ILuCanCoverBehavior? CanCoverBehavior { get; set; }
    public ILuCoveredBehavior? CoveredBehavior { get; set; }
    public ILuCanSpreadBehavior? CanSpreadBehavior { get; set; }
    public ILuCanHammerBehavior? CanHammerBehavior { get; set; }
    public ILuColoredBehavior? ColoredBehavior { get; set; }
    public ILuCanSpinAwayBehavior? CanSpinAwayBehavior { get; set; }
    public ILuCanShootBehavior? CanShootBehavior { get; set; }
    public ILuFindOpenSquareBehavior? FindOpenSquareBehavior { get; set; }
    public ILuTurnElapsedBehavior? TurnElapsedBehavior { get; set; }
    public ILuLinkedGemDestroyedBehavior? LinkedGemDestroyedBehavior { get; set; }
    public ILuLevelStartBehavior? LevelStartBehavior { get; set; }

    private void CopyBehaviors(LuGemPiece source)
    {
        SpawnedBehavior = source.SpawnedBehavior;
        MatchSpreadBehavior = source.MatchSpreadBehavior;
        HitByBurstBehavior = source.HitByBurstBehavior;
        SuperwildSpreadBehavior = source.SuperwildSpreadBehavior;
        DamagedBehavior = source.DamagedBehavior;
        ChompedBehavior = source.ChompedBehavior;
        FullyMatchedBehavior = source.FullyMatchedBehavior;
        SpreadFromMatchBehavior = source.SpreadFromMatchBehavior;
        RevealedBehavior = source.RevealedBehavior;
        SpaceBelowBehavior = source.SpaceBelowBehavior;
        DiagonalSpaceBelowBehavior = source.DiagonalSpaceBelowBehavior;
        AtBottomBehavior = source.AtBottomBehavior;
        MatchSizeBehavior = source.MatchSizeBehavior;
        BurstSizeBehavior = source.BurstSizeBehavior;
        MatchInSquareBehavior = source.MatchInSquareBehavior;
        CanCoverBehavior = source.CanCoverBehavior;
        CoveredBehavior = source.CoveredBehavior;
        CanSpreadBehavior = source.CanSpreadBehavior;
        CanHammerBehavior = source.CanHammerBehavior;
        ColoredBehavior = source.ColoredBehavior;
        CanSpinAwayBehavior = source.CanSpinAwayBehavior;
        CanShootBehavior = source.CanShootBehavior;
        FindOpenSquareBehavior = source.FindOpenSquareBehavior;
        TurnElapsedBehavior = source.TurnElapsedBehavior;
        LinkedGemDestroyedBehavior = source.LinkedGemDestroyedBehavior;
        LevelStartBehavior = source.LevelStartBehavior;
    }
}
