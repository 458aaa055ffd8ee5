using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>The obstacles and containers of the catalogue.</summary>
public sealed partial class LuDefinitionTableGems
{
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

    private void DefinePlainBarrel(LuGemPiece piece, Tag kind, Tag name)
    {
        DefineAs(piece, Tag.Colorless, kind, name);
        CountForNothing(piece);
        piece.DamagedBehavior = _removeHit;
        piece.FullyMatchedBehavior = _destroySelf;
        piece.CanCoverBehavior = _cantCover;
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
        piece.MatchSpreadBehavior = _obstacleSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanSpreadBehavior = _noVinesOrLava;
    }

    private void DefineCrate(LuGemPiece piece, Tag kind, Tag name)
    {
        DefineAs(piece, Tag.Colorless, kind, name);
        Fix(piece);
        CountForNothing(piece);
        piece.DamagedBehavior = _removeHit;
        piece.CanCoverBehavior = _cantCover;
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
        piece.MatchSpreadBehavior = _obstacleSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanSpreadBehavior = _noVinesOrLava;
    }

    private void DefineChest(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Colorless, Tag.Container, Tag.Chest);
        CountForNothing(piece);
        piece.FullyMatchedBehavior = _destroySelf;
        piece.CanCoverBehavior = _cantCover;
        piece.CanHammerBehavior = _cantHammer;
        piece.HitByBurstBehavior = _burstImmunePass;
        piece.AtBottomBehavior = _matchAtBottom;
        piece.MatchSpreadBehavior = _noSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanSpreadBehavior = _noVinesOrLava;
    }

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

    private void DefineBoulder(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Colorless, Tag.Obstacle, Tag.Boulder);
        CountForNothing(piece);
        piece.DamagedBehavior = _removeHit;
        piece.FullyMatchedBehavior = _destroySelf;
        piece.CanCoverBehavior = _cantCover;
        piece.HitByBurstBehavior = _burstDamageBlock;
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
        piece.MatchSpreadBehavior = _obstacleSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanSpreadBehavior = _noVinesOrIceOrLava;
    }

    private void DefineStone(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Colorless, Tag.Obstacle, Tag.Stone);
        Fix(piece);
        CountForNothing(piece);
        piece.DamagedBehavior = _removeHit;
        piece.CanCoverBehavior = _cantCover;
        piece.HitByBurstBehavior = _burstDamageBlock;
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
        piece.MatchSpreadBehavior = _obstacleSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanSpreadBehavior = _noVinesOrIceOrLava;
    }

    private void DefineSteel(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Colorless, Tag.Obstacle, Tag.Steel);
        Fix(piece);
        CountForNothing(piece);
        piece.DamagedBehavior = null;
        piece.FullyMatchedBehavior = null;
        piece.CanCoverBehavior = _cantCover;
        piece.CanHammerBehavior = _cantHammer;
        piece.HitByBurstBehavior = _burstImmuneBlock;
        piece.MatchSpreadBehavior = _noSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanSpreadBehavior = _noVinesOrIceOrLava;
    }

    private void DefineWall(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Colorless, Tag.Obstacle, Tag.Wall);
        Fix(piece);
        CountForNothing(piece);
        piece.DamagedBehavior = _removeHit;
        piece.FullyMatchedBehavior = _destroyWalls;
        piece.CanCoverBehavior = _cantCover;
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
        piece.MatchSpreadBehavior = _noSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanSpreadBehavior = _noVinesOrIceOrLava;
        piece.LevelStartBehavior = _startWall;
    }

    private void DefineLock(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Obstacle, Tag.Lock);
        Fix(piece);
        CountForNothing(piece);
        piece.DamagedBehavior = _removeHit;
        piece.RevealedBehavior = _revealedDamage;
        piece.HitByBurstBehavior = _burstImmuneBlock;
        piece.CoveredBehavior = _lockCovered;
        piece.MatchSpreadBehavior = _noSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanSpreadBehavior = _noVinesOrIce;
    }

    private void DefineChain(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Obstacle, Tag.Chain);
        MakeTransparent(piece);
        Fix(piece);
        piece.MatchSizeBehavior = null;
        piece.BurstSizeBehavior = _dontCountSize;
        piece.DamagedBehavior = _removeHit;
        piece.CanCoverBehavior = _cantCover;
        piece.MatchSpreadBehavior = _transparentObstacle;
        piece.CanSpreadBehavior = _noVinesOrLava;
    }

    private void DefineGrass(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Container, Tag.Grass);
        Fix(piece);
        CountForNothing(piece);
        piece.DamagedBehavior = _removeHit;
        piece.HitByBurstBehavior = _burstImmunePass;
        piece.MatchSpreadBehavior = _noSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.MatchInSquareBehavior = _inSquareDamageGrass;
    }

    private void DefineTile(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Treasure, Tag.Tile, Tag.Spreader);
        Fix(piece);
        CountForNothing(piece);
        piece.DamagedBehavior = null;
        piece.HitByBurstBehavior = _burstImmunePass;
        piece.MatchSpreadBehavior = _noSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.SpreadFromMatchBehavior = _spreadTiles;
    }

    /// <summary>What ice, lava and vines have in common.</summary>
    private void DefineSpreader(LuGemPiece piece, Tag name)
    {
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
        piece.CanSpreadBehavior = _compareIce;
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
    }

    private void DefineLava(LuGemPiece piece)
    {
        DefineSpreader(piece, Tag.Lava);
        piece.MatchSpreadBehavior = _obstacleSpread;
        piece.DamagedBehavior = _stopLava;
        piece.ChompedBehavior = _chompStopLava;
        piece.ColoredBehavior = _nonColoredGem;
        piece.TurnElapsedBehavior = _turnSpreadLava;
        piece.CanSpreadBehavior = _compareLava;
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
        piece.SpawnedBehavior = _spawnSetRandomLavaSkin;
    }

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
        DefineAs(piece, Tag.Obstacle, name, Tag.Invincible);
        Fix(piece);
        CountForNothing(piece);
        piece.CanCoverBehavior = _cantCover;
        piece.MatchSpreadBehavior = _obstacleSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanSpreadBehavior = _noVinesOrIceOrLava;
        piece.HitByBurstBehavior = _burstDamageBlock;
        piece.CanHammerBehavior = _cantHammer;
        piece.FullyMatchedBehavior = null;
        piece.SuperwildSpreadBehavior = _superwildSpreadObstacle;
    }

    private void DefineChomper(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Obstacle, Tag.Chomper, Tag.Invincible);
        MakeTransparent(piece);
        Fix(piece);
        CountForNothing(piece);
        piece.MatchSpreadBehavior = _noSpread;
        piece.ColoredBehavior = _nonColoredGem;
        piece.HitByBurstBehavior = _burstImmunePass;
        piece.DamagedBehavior = null;
        piece.CanHammerBehavior = _cantHammer;
        piece.TurnElapsedBehavior = _chomp;
    }

    private void DefineMissingSquare(LuGemPiece piece)
    {
        DefineAs(piece, Tag.Obstacle, Tag.Colorless, Tag.MissingSquare);
        piece.CanCoverBehavior = _cantCover;
        piece.AtBottomBehavior = _skipBottom;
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
        DefineAs(piece, Tag.Colorless, Tag.Container, Tag.Maker);
        MakeTransparent(piece);
        CountForNothing(piece);
        piece.CanCoverBehavior = _cantCover;
        piece.SpaceBelowBehavior = _spaceBelowMaker;
        piece.DiagonalSpaceBelowBehavior = _spaceBelowFixed;
        piece.MatchSpreadBehavior = _noSpread;
        piece.DamagedBehavior = null;
        piece.ColoredBehavior = _nonColoredGem;
        piece.FullyMatchedBehavior = null;
        piece.HitByBurstBehavior = _burstImmuneBlock;
        piece.CanHammerBehavior = _cantHammer;
        piece.CanSpreadBehavior = _noVinesOrIceOrLava;
        piece.TurnElapsedBehavior = _turnMaker;
    }
}
