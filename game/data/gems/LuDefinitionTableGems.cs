using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>
/// The catalogue of everything that can lie on the board. It makes each piece from its prototype's name: with tags that say
/// what it is, and for every question of the rules a behaviour that answers.
/// </summary>
public sealed partial class LuDefinitionTableGems
{
    private static readonly object SyncRoot = new();
    private static volatile LuDefinitionTableGems? _instance;

    private LuDefinitionTableGems()
    {
    }

    public static LuDefinitionTableGems Instance
    {
        get
        {
            if (_instance is null)
            {
                lock (SyncRoot)
                    _instance ??= new LuDefinitionTableGems();
            }
            return _instance;
        }
    }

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

    /// <summary>A part of a big object. The parts score nothing.</summary>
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

    /// <summary>A piece that is hit once, falls, and can be shot, covered and hammered.</summary>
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

    /// <summary>Tags that say what the piece's behaviours mean for the rules.</summary>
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
