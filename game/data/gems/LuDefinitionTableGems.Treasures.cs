/*
 * Sets up the tags and behaviours of pieces that share a square with others or belong to bigger
 * objects. MakeGem fills a piece with base behaviours before it is defined, so a behaviour not
 * assigned here keeps its earlier value. Within each method the shared helpers run first and the
 * assignments after them have the last word, so the order matters. MakeGem then derives further
 * tags from the chosen behaviours, which means that changing one here can also change how the
 * rules see the piece.
 */
using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>Defines the treasures, frogs and the parts of big objects.</summary>
public sealed partial class LuDefinitionTableGems
{
    private void DefineTreasure(LuGemPiece piece, params ReadOnlySpan<Tag> names)
    {
        DefineAs(piece, Tag.Colorless, Tag.Treasure);
        AddTags(piece, names);
        LeaveToBeneath(piece);
        piece.CanCoverBehavior = null;
        // AddDerivedTags gives the Automatch tag to a piece with this behaviour.
        piece.RevealedBehavior = _revealedMatch;
        piece.ColoredBehavior = _nonColoredGem;
    }

    /// <summary>Defines a key or a ring, which lies on top of a gem and is collected with it.</summary>
    private void DefineCollectible(LuGemPiece piece, Tag name)
    {
        DefineAs(piece, Tag.Colorless, Tag.Treasure, name);
        MakeTransparent(piece);
        LeaveToBeneath(piece);
        piece.SuperwildSpreadBehavior = null;
        // Replaces the base's _destroyAndSquare, and is the other behaviour that leads to the
        // Automatch tag.
        piece.FullyMatchedBehavior = _destroyAndPass;
        piece.ColoredBehavior = _coloredGem;
        piece.CanSpreadBehavior = _noVinesCheckBelowNoLava;
    }

    /// <summary>Leaves hammer, matches, damage and falling to the piece beneath, if there is one.</summary>
    private void LeaveToBeneath(LuGemPiece piece)
    {
        piece.CanHammerBehavior = null;
        piece.MatchSizeBehavior = null;
        // Not null like its neighbours: the piece keeps a behaviour of its own here.
        piece.BurstSizeBehavior = _dontCountSize;
        piece.SpaceBelowBehavior = null;
        piece.DiagonalSpaceBelowBehavior = null;
        piece.DamagedBehavior = null;
    }

    private void DefineFrogMaker(LuGemPiece piece)
    {
        DefineGround(piece, Tag.FrogMaker);
        piece.ColoredBehavior = null;
        piece.DamagedBehavior = null;
        piece.FullyMatchedBehavior = null;
        piece.CanHammerBehavior = _cantHammer;
        // Null differs from the "cant" behaviours: MakeGem adds the Invincible tag if both
        // spinning away and shooting are set to those, and null avoids that.
        piece.CanSpinAwayBehavior = null;
        piece.CanShootBehavior = null;
        piece.TurnElapsedBehavior = _makeFrogs;
        piece.LevelStartBehavior = _startFrogs;
        piece.LinkedGemDestroyedBehavior = _resetTimer;
    }

    private void DefineGoldenFrog(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Treasure, Tag.GoldenFrog);
        MakeTransparent(piece);
        // Leads to the CantCover tag. It doesn't make the frog invincible, because that also needs
        // one of the two burst-immune behaviours, and the frog uses _burstParentBased.
        piece.CanCoverBehavior = _cantCover;
        piece.MatchSizeBehavior = null;
        piece.BurstSizeBehavior = _dontCountSize;
        piece.MatchSpreadBehavior = _transparentObstacle;
        piece.DamagedBehavior = _removeHit;
        piece.TurnElapsedBehavior = _turnHop;
        piece.SpaceBelowBehavior = null;
        piece.DiagonalSpaceBelowBehavior = null;
        piece.HitByBurstBehavior = _burstParentBased;
        piece.SuperwildSpreadBehavior = null;
        piece.CanSpreadBehavior = _noVinesCheckBelowNoLava;
        piece.ChompedBehavior = _chompRunLink;
    }

    private void DefineTotemPart(LuGemPiece piece, params ReadOnlySpan<Tag> names)
    {
        AddTags(piece, Tag.Colorless, Tag.BigGem);
        AddTags(piece, names);
        LeaveToBeneath(piece);
        piece.CanCoverBehavior = null;
        piece.RevealedBehavior = _revealedMatch;
        piece.ColoredBehavior = _nonColoredGem;
        piece.FullyMatchedBehavior = _destroySelf;
        piece.MatchInSquareBehavior = _inSquareCheckForGrass;
    }

    /// <summary>
    /// The master is built from this same part, so a change here affects both.
    /// </summary>
    private void DefineBlockPart(LuGemPiece piece)
    {
        DefineBlock(piece, Tag.Container, Tag.BigGem);
        Fix(piece);
        piece.MatchSpreadBehavior = _obstacleSpread;
    }

    /// <summary>Defines the part of debris or of a mine cart that takes the hits for all parts.</summary>
    private void DefineBlockMaster(LuGemPiece piece, Tag name)
    {
        DefineBlockPart(piece);
        piece.AddTag(name);
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacleOnce;
        piece.TurnElapsedBehavior = _clearHitOnce;
    }
}
