using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>
/// The catalogue of all pieces that can lie on the board. It creates each piece from its prototype's name, with tags that
/// describe it and behaviours for all situations in the rules.
/// </summary>
public sealed partial class LuDefinitionTableGems
{
    private LuDefinitionTableGems()
    {
    }

    public static LuDefinitionTableGems Instance { get; } = new();

    public LuGemPiece MakeGem(Prototype gemType)
    {
        var config = LuGameConfig.Instance;
        if (config.GetChooseSuperwildColor() && gemType is >= Prototype.BlueSuperwild and <= Prototype.OrangeSuperwild)
            gemType = Prototype.ColorlessSuperwild;

        var piece = MakeBase();
        piece.SuperwildSpreadBehavior = _superwildSpreadImmune;
        piece.AddTag(Tag.BasicGem);
        piece.AddTag(Tag.Opaque);
        Define(gemType, piece, config);
        piece.MatchValue = config.ScoringTable.GetScoreForMechanic(gemType);
        AddDerivedTags(piece);

        bool isInvincible = IsImmuneToMatches(piece) && piece.CanCoverBehavior == _cantCover && piece.AtBottomBehavior != _matchAtBottom;
        if (isInvincible || (piece.CanSpinAwayBehavior == _spinAwayBehaviorCant && piece.CanShootBehavior == _shootBehaviorCant))
            piece.AddTag(Tag.Invincible);
        piece.DebugIdentifier = gemType.ToString();
        return piece;
    }

    /// <summary>Creates a part of a big object. These parts have no score.</summary>
    public LuGemPiece MakeGem(InternalPrototype gemType)
    {
        var piece = MakeBase();
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
        piece.AddTag(Tag.Opaque);
        Define(gemType, piece);
        AddDerivedTags(piece);
        if (IsImmuneToMatches(piece))
            piece.AddTag(Tag.Invincible);
        piece.DebugIdentifier = gemType.ToString();
        return piece;
    }

    /// <summary>Creates the base piece: it takes one hit, falls, and can be shot, covered and hammered.</summary>
    private LuGemPiece MakeBase() => new()
    {
        DamagedBehavior = _fullyMatch,
        FullyMatchedBehavior = _destroyAndSquare,
        SpaceBelowBehavior = _spaceBelowDrop,
        DiagonalSpaceBelowBehavior = _spaceBelowDrop,
        MatchSizeBehavior = _countSize,
        BurstSizeBehavior = _countSize,
        CanCoverBehavior = _canCover,
        CanHammerBehavior = _canHammer,
        RevealedBehavior = _revealedDoNothing,
        HitByBurstBehavior = _burstDamagePass,
        CanSpinAwayBehavior = _spinAwayBehaviorCan,
        CanShootBehavior = _shootBehaviorCan,
        TurnElapsedBehavior = _turnDoNothing,
        CoveredBehavior = _defaultCovered,
    };

    /// <summary>Adds tags that describe the effects of the piece's behaviours for the rules.</summary>
    private void AddDerivedTags(LuGemPiece piece)
    {
        if (piece.CanCoverBehavior == _cantCover)
            piece.AddTag(Tag.CantCover);
        if (piece.SpaceBelowBehavior == _spaceBelowFixed)
            piece.AddTag(Tag.DontMoveDown);
        if (piece.FullyMatchedBehavior == _destroyAndPass || piece.RevealedBehavior == _revealedMatch)
            piece.AddTag(Tag.Automatch);
        if (piece.AtBottomBehavior == _matchAtBottom)
            piece.AddTag(Tag.MatchAtBottom);
        if (piece.HitByBurstBehavior == _burstDamageBlock || piece.HitByBurstBehavior == _burstImmuneBlock)
            piece.AddTag(Tag.BlockBursts);
    }

    private bool IsImmuneToMatches(LuGemPiece piece) =>
        (piece.HitByBurstBehavior == _burstImmunePass || piece.HitByBurstBehavior == _burstImmuneBlock)
        && piece.MatchSpreadBehavior == _noSpread;
}
