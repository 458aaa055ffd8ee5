/*
 * Builds obstacles and containers from layers of shared settings. DefineBlock, DefineGround and
 * DefineSpreader each give a family its tags and defaults; Fix, MakeBreakable and MakeTransparent
 * add single traits; and the method for each piece then overrides what is special. Later
 * assignments win, so the calls to the shared methods have to come first. Setting a behaviour to
 * null leaves the decision to the piece beneath, while not setting it keeps that of the base
 * piece.
 */
using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>Defines the obstacles and containers.</summary>
public sealed partial class LuDefinitionTableGems
{
    /// <summary>
    /// This doesn't build on DefineBlock, because that would make the barrel colorless and
    /// uncounted. A color barrel takes part in matches of its color and counts in their size, but
    /// not in that of a burst.
    /// </summary>
    private void DefineColorBarrel(LuGemPiece piece, Tag color)
    {
        DefineAs(piece, color, Tag.Container, Tag.ColorBarrel);
        piece.DamagedBehavior = _removeHit;
        piece.FullyMatchedBehavior = _destroySelf;
        piece.BurstSizeBehavior = _dontCountSize;
        piece.CanCoverBehavior = _cantCover;
        piece.MatchSpreadBehavior = _colorful;
        piece.ColoredBehavior = _coloredGem;
        piece.CanSpreadBehavior = _noVinesOrLava;
    }

    /// <summary>
    /// Defines an obstacle or container. No gem can cover it, it doesn't count in a match, and nothing grows over it.
    /// </summary>
    private void DefineBlock(LuGemPiece piece, params ReadOnlySpan<Tag> tags)
    {
        // The tag Colorless is added for every block, so callers pass just the kind and the name.
        DefineAs(piece, Tag.Colorless);
        AddTags(piece, tags);
        CountForNothing(piece);
        piece.CanCoverBehavior = _cantCover;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanSpreadBehavior = _noVinesOrIceOrLava;
    }

    /// <summary>Makes every adjacent match and every blast remove a hit.</summary>
    private void MakeBreakable(LuGemPiece piece)
    {
        // Overwrites the damage and both spread behaviours, so a piece with its own version of one
        // has to set it after this call. The reaction to bursts isn't set here.
        piece.DamagedBehavior = _removeHit;
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
        piece.MatchSpreadBehavior = _obstacleSpread;
    }

    private void DefinePlainBarrel(LuGemPiece piece, Tag kind, Tag name)
    {
        DefineBlock(piece, kind, name);
        MakeBreakable(piece);
        piece.FullyMatchedBehavior = _destroySelf;
        // DefineBlock also keeps ice off. This replaces that rule with one that names just vines
        // and lava.
        piece.CanSpreadBehavior = _noVinesOrLava;
    }

    private void DefineCrate(LuGemPiece piece, Tag kind, Tag name)
    {
        DefineBlock(piece, kind, name);
        // Unlike a barrel, a crate doesn't fall.
        Fix(piece);
        MakeBreakable(piece);
        piece.CanSpreadBehavior = _noVinesOrLava;
    }

    /// <summary>
    /// Matches, bursts and the hammer don't open a chest. It isn't fixed, so it can fall, and
    /// _matchAtBottom takes effect when it reaches the bottom.
    /// </summary>
    private void DefineChest(LuGemPiece piece)
    {
        DefineBlock(piece, Tag.Container, Tag.Chest);
        piece.FullyMatchedBehavior = _destroySelf;
        piece.CanHammerBehavior = _cantHammer;
        piece.HitByBurstBehavior = _burstImmunePass;
        piece.AtBottomBehavior = _matchAtBottom;
        piece.MatchSpreadBehavior = _noSpread;
        piece.CanSpreadBehavior = _noVinesOrLava;
    }

    /// <summary>
    /// A vault has a color that changes, so it gets no Colorless tag and is treated as colored. The
    /// caller adds the behaviours that choose the color at spawning and after damage.
    /// </summary>
    private void DefineVault(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Container, Tag.Vault);
        Fix(piece);
        piece.BurstSizeBehavior = _dontCountSize;
        piece.CanCoverBehavior = _cantCover;
        piece.HitByBurstBehavior = _superwildOnly;
        piece.MatchSpreadBehavior = _colorfulObstacle;
        piece.ColoredBehavior = _coloredGem;
        piece.CanSpreadBehavior = _noVinesOrIce;
    }

    /// <summary>
    /// A boulder can fall and a stone can't, since just the stone calls Fix. Both take damage from
    /// a burst and block it.
    /// </summary>
    private void DefineBoulder(LuGemPiece piece)
    {
        DefineBlock(piece, Tag.Obstacle, Tag.Boulder);
        MakeBreakable(piece);
        piece.FullyMatchedBehavior = _destroySelf;
        piece.HitByBurstBehavior = _burstDamageBlock;
    }

    private void DefineStone(LuGemPiece piece)
    {
        DefineBlock(piece, Tag.Obstacle, Tag.Stone);
        Fix(piece);
        MakeBreakable(piece);
        piece.HitByBurstBehavior = _burstDamageBlock;
    }

    private void DefineSteel(LuGemPiece piece)
    {
        DefineBlock(piece, Tag.Obstacle, Tag.Steel);
        Fix(piece);
        // Steel has no hits to lose. The hammer, bursts and adjacent matches are all ruled out
        // below, so nothing here needs a damage behaviour.
        piece.DamagedBehavior = null;
        piece.FullyMatchedBehavior = null;
        piece.CanHammerBehavior = _cantHammer;
        piece.HitByBurstBehavior = _burstImmuneBlock;
        piece.MatchSpreadBehavior = _noSpread;
    }

    private void DefineWall(LuGemPiece piece)
    {
        DefineBlock(piece, Tag.Obstacle, Tag.Wall);
        Fix(piece);
        MakeBreakable(piece);
        piece.FullyMatchedBehavior = _destroyWalls;
        piece.LevelStartBehavior = _startWall;

        // Bursts and the hammer break it, but adjacent matches don't.
        piece.MatchSpreadBehavior = _noSpread;
    }

    /// <summary>Defines a piece that stays in its square and takes no part in matches. Gems may lie on it or above it.</summary>
    private void DefineGround(LuGemPiece piece, params ReadOnlySpan<Tag> tags)
    {
        // CanCoverBehavior is left alone on purpose of the family: gems have to be able to lie on
        // these pieces. Callers replace the damage behaviour.
        DefineAs(piece, tags);
        Fix(piece);
        CountForNothing(piece);
        piece.HitByBurstBehavior = _burstImmunePass;
        piece.MatchSpreadBehavior = _noSpread;
        piece.ColoredBehavior = _nonColoredGem;
    }

    private void DefineLock(LuGemPiece piece)
    {
        DefineGround(piece, Tag.Obstacle, Tag.Lock);
        piece.DamagedBehavior = _removeHit;
        // Hits come from a gem on the lock being removed, not from bursts, which the lock stops
        // instead of letting them pass as other ground does.
        piece.RevealedBehavior = _revealedDamage;
        piece.HitByBurstBehavior = _burstImmuneBlock;
        piece.CoveredBehavior = _lockCovered;
        piece.CanSpreadBehavior = _noVinesOrIce;
    }

    private void DefineChain(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Obstacle, Tag.Chain);
        MakeTransparent(piece);
        Fix(piece);
        // The gem under the chain still counts in a match, so the size is left to it. For bursts,
        // the chain itself counts as nothing.
        piece.MatchSizeBehavior = null;
        piece.BurstSizeBehavior = _dontCountSize;
        piece.DamagedBehavior = _removeHit;
        piece.CanCoverBehavior = _cantCover;
        piece.MatchSpreadBehavior = _transparentObstacle;
        piece.CanSpreadBehavior = _noVinesOrLava;
    }

    private void DefineGrass(LuGemPiece piece)
    {
        DefineGround(piece, Tag.Container, Tag.Grass);
        piece.DamagedBehavior = _removeHit;
        // Grass ignores adjacent matches and bursts, so a match in its own square is what damages
        // it.
        piece.MatchInSquareBehavior = _inSquareDamageGrass;
    }

    private void DefineTile(LuGemPiece piece)
    {
        DefineGround(piece, Tag.Treasure, Tag.Tile, Tag.Spreader);
        // Tiles are never worn down. They grow through _spreadTiles when a match spreads from
        // them.
        piece.DamagedBehavior = null;
        piece.SpreadFromMatchBehavior = _spreadTiles;
    }

    /// <summary>Defines the common properties of ice, lava and vines.</summary>
    private void DefineSpreader(LuGemPiece piece, Tag name)
    {
        // Leaves out the behaviours for damage, chomping, turns and spreading, which ice, lava and
        // vines each have to set for themselves.
        DefineAs(piece, Tag.Obstacle, name, Tag.Spreader);
        Fix(piece);
        piece.CanCoverBehavior = _cantCover;
        piece.MatchSizeBehavior = null;
        piece.BurstSizeBehavior = _dontCountSize;
    }

    private void DefineIce(LuGemPiece piece)
    {
        DefineSpreader(piece, Tag.Ice);
        MakeTransparent(piece);
        piece.MatchSpreadBehavior = _transparentFragileObstacle;
        piece.DamagedBehavior = _stopIce;
        piece.ChompedBehavior = _chompStopIce;
        piece.TurnElapsedBehavior = _turnSpreadIce;
        // The compare behaviours replace the plain bans used elsewhere, since a spreader can meet
        // another spreader.
        piece.CanSpreadBehavior = _compareIce;
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
    }

    private void DefineLava(LuGemPiece piece)
    {
        DefineSpreader(piece, Tag.Lava);
        piece.MatchSpreadBehavior = _obstacleSpread;
        piece.DamagedBehavior = _stopLava;
        piece.ChompedBehavior = _chompStopLava;
        // Lava isn't made transparent as ice and vines are, so it has to state for itself that it
        // has no color.
        piece.ColoredBehavior = _nonColoredGem;
        piece.TurnElapsedBehavior = _turnSpreadLava;
        piece.CanSpreadBehavior = _compareLava;
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
        piece.SpawnedBehavior = _spawnSetRandomLavaSkin;
    }

    /// <summary>
    /// Vines don't set a superwild spread behaviour, unlike ice and lava, so they keep that of the
    /// base piece.
    /// </summary>
    private void DefineVines(LuGemPiece piece)
    {
        DefineSpreader(piece, Tag.Vines);
        MakeTransparent(piece);
        piece.MatchSpreadBehavior = _transparentObstacle;
        piece.DamagedBehavior = _stopVines;
        piece.ChompedBehavior = _chompStopVines;
        piece.TurnElapsedBehavior = _turnSpreadVines;
        piece.CanSpreadBehavior = _compareVines;
    }

    private void DefineSpreadMaker(LuGemPiece piece, Tag name)
    {
        DefineBlock(piece, Tag.Obstacle, name, Tag.Invincible);
        Fix(piece);
        MakeBreakable(piece);
        piece.HitByBurstBehavior = _burstDamageBlock;
        piece.CanHammerBehavior = _cantHammer;
        // A maker has no behaviour of its own for a full match. Its callers also replace
        // _removeHit, so damage stops the maker instead of taking a hit.
        piece.FullyMatchedBehavior = null;
    }

    /// <summary>
    /// Lies in its square like ground, but is transparent, so pieces can interact with what is
    /// beneath. It acts through _chomp as turns elapse.
    /// </summary>
    private void DefineChomper(LuGemPiece piece)
    {
        DefineGround(piece, Tag.Obstacle, Tag.Chomper, Tag.Invincible);
        MakeTransparent(piece);
        piece.DamagedBehavior = null;
        piece.CanHammerBehavior = _cantHammer;
        piece.TurnElapsedBehavior = _chomp;
    }

    private void DefineMissingSquare(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Obstacle, Tag.Colorless, Tag.MissingSquare);
        piece.CanCoverBehavior = _cantCover;
        piece.AtBottomBehavior = _skipBottom;
        // Straight down has a special rule for gaps, while diagonal movement is fixed. Calling Fix
        // afterwards would undo the first of these.
        piece.SpaceBelowBehavior = _spaceBelowMissing;
        piece.DiagonalSpaceBelowBehavior = _spaceBelowFixed;
        piece.MatchSpreadBehavior = _noSpread;
        piece.HitByBurstBehavior = _burstImmunePass;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanHammerBehavior = _cantHammer;
        piece.FindOpenSquareBehavior = _openSquareBehaviorMissing;
        piece.CanSpreadBehavior = _noVinesOrIceOrLava;
    }

    private void DefineMaker(LuGemPiece piece)
    {
        DefineBlock(piece, Tag.Container, Tag.Maker);
        MakeTransparent(piece);
        // As with a missing square, just the straight direction is special. The null behaviours
        // further down have to follow DefineBlock to keep the maker free of damage and matches of
        // its own.
        piece.SpaceBelowBehavior = _spaceBelowMaker;
        piece.DiagonalSpaceBelowBehavior = _spaceBelowFixed;
        piece.MatchSpreadBehavior = _noSpread;
        piece.DamagedBehavior = null;
        piece.FullyMatchedBehavior = null;
        piece.HitByBurstBehavior = _burstImmuneBlock;
        piece.CanHammerBehavior = _cantHammer;
        piece.TurnElapsedBehavior = _turnMaker;
    }
}
