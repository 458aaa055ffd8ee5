/*
 * Turns a base piece into a given prototype by adding tags and replacing behaviours. One Define
 * overload handles the Prototype values, the other the InternalPrototype values for the squares of
 * big pieces. A case usually calls a shared helper and then sets what differs, and this order
 * matters because the helpers overwrite behaviours. Small helpers such as DefineAs, Fix and
 * CountForNothing are the building blocks, which the obstacle definitions use too. The result is
 * held in the piece passed in; the config is consulted just for how gems and superwilds react to
 * bursts.
 */
using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>
/// Defines how each prototype differs from the base piece. Without a behaviour of its own, a piece uses the one of the piece
/// beneath.
/// </summary>
public sealed partial class LuDefinitionTableGems
{
    private void Define(Prototype gemType, LuGemPiece piece, LuGameConfig config)
    {
        // There is no default case, so a prototype that isn't listed leaves the piece as it came,
        // without an error.
        switch (gemType)
        {
            case Prototype.BlueNormal: DefineGem(piece, Tag.Blue, config); break;
            case Prototype.GreenNormal: DefineGem(piece, Tag.Green, config); break;
            case Prototype.OrangeNormal: DefineGem(piece, Tag.Orange, config); break;
            case Prototype.PurpleNormal: DefineGem(piece, Tag.Purple, config); break;
            case Prototype.RedNormal: DefineGem(piece, Tag.Red, config); break;
            case Prototype.YellowNormal: DefineGem(piece, Tag.Yellow, config); break;
            // DefineGem leaves the BasicGem tag in place for the six colors. A wild gem shares
            // their behaviours but must lose that tag, or checks for basic gems would include it.
            case Prototype.Wild:
                DefineGem(piece, Tag.Wild, config);
                piece.ClearTag(Tag.BasicGem);
                break;
            // Unlike Wild, this keeps the BasicGem tag. It also bypasses DefineGem, so it keeps
            // the match spread of the base piece and ignores SuperwildsAffectAdjacent.
            case Prototype.AnyBasicGem:
                piece.AddTag(Tag.Wild);
                piece.ColoredBehavior = _coloredGem;
                break;
            case Prototype.Spawner:
                piece.AddTag(Tag.Spawner);
                piece.SpawnedBehavior = _spawnMakeFromMix;
                break;

            case Prototype.BarrelBlue: DefineColorBarrel(piece, Tag.Blue); break;
            case Prototype.BarrelGreen: DefineColorBarrel(piece, Tag.Green); break;
            case Prototype.BarrelOrange: DefineColorBarrel(piece, Tag.Orange); break;
            case Prototype.BarrelPurple: DefineColorBarrel(piece, Tag.Purple); break;
            case Prototype.BarrelRed: DefineColorBarrel(piece, Tag.Red); break;
            case Prototype.BarrelYellow: DefineColorBarrel(piece, Tag.Yellow); break;
            // The first tag sets the kind: barrels and crates with contents are containers, empty
            // ones are obstacles. Otherwise the full and empty versions behave alike.
            case Prototype.BarrelMystery: DefinePlainBarrel(piece, Tag.Container, Tag.BarrelMystery); break;
            case Prototype.BarrelTreasure: DefinePlainBarrel(piece, Tag.Container, Tag.BarrelTreasure); break;
            case Prototype.BarrelEmpty: DefinePlainBarrel(piece, Tag.Obstacle, Tag.BarrelEmpty); break;
            case Prototype.CrateTreasure: DefineCrate(piece, Tag.Container, Tag.CrateTreasure); break;
            case Prototype.CrateEmpty: DefineCrate(piece, Tag.Obstacle, Tag.CrateEmpty); break;
            case Prototype.Chest: DefineChest(piece); break;

            // The three vaults differ in two choices: the color at spawning and the color after
            // damage. Ordered takes the first and then the next, Random takes a random one both
            // times, and SemiRandom starts with the first and goes on at random. DefineVault sets
            // neither behaviour, so a new kind of vault has to set both.
            case Prototype.VaultOrdered:
                DefineVault(piece);
                piece.DamagedBehavior = _nextColor;
                piece.SpawnedBehavior = _spawnSetFirstColor;
                break;
            case Prototype.VaultRandom:
                DefineVault(piece);
                piece.DamagedBehavior = _randomColor;
                piece.SpawnedBehavior = _spawnSetRandomColor;
                break;
            case Prototype.VaultSemiRandom:
                DefineVault(piece);
                piece.DamagedBehavior = _randomColor;
                piece.SpawnedBehavior = _spawnSetFirstColor;
                break;

            case Prototype.Boulder: DefineBoulder(piece); break;
            case Prototype.Stone: DefineStone(piece); break;
            case Prototype.Steel: DefineSteel(piece); break;
            case Prototype.Wall: DefineWall(piece); break;
            case Prototype.Lock: DefineLock(piece); break;
            case Prototype.Chain: DefineChain(piece); break;
            case Prototype.Grass: DefineGrass(piece); break;
            case Prototype.Tile: DefineTile(piece); break;

            case Prototype.Ice: DefineIce(piece); break;
            case Prototype.Lava: DefineLava(piece); break;
            case Prototype.Vines: DefineVines(piece); break;
            // DefineSpreadMaker makes the piece breakable, which sets _removeHit as its damage
            // behaviour. The makers replace that with a stop behaviour of their own, so these
            // assignments have to come after the call.
            case Prototype.IceMaker:
                DefineSpreadMaker(piece, Tag.IceMaker);
                piece.DamagedBehavior = _stopIceMaker;
                piece.ChompedBehavior = _chompStopIceMaker;
                piece.TurnElapsedBehavior = _turnIceMaker;
                break;
            case Prototype.LavaMaker:
                DefineSpreadMaker(piece, Tag.LavaMaker);
                piece.DamagedBehavior = _stopLavaMaker;
                piece.ChompedBehavior = _chompStopLavaMaker;
                piece.TurnElapsedBehavior = _turnLavaMaker;
                break;
            case Prototype.VineMaker:
                DefineSpreadMaker(piece, Tag.VineMaker);
                piece.DamagedBehavior = _stopVineMaker;
                piece.ChompedBehavior = _chompStopVineMaker;

                // It grows like vines, but faster because of its own speeds.
                piece.TurnElapsedBehavior = _turnSpreadVines;
                break;

            case Prototype.Chomper: DefineChomper(piece); break;
            case Prototype.ChomperStealth:
                DefineChomper(piece);
                piece.AddTag(Tag.Stealthy);
                break;
            case Prototype.FrogMaker: DefineFrogMaker(piece); break;
            case Prototype.GoldenFrog: DefineGoldenFrog(piece); break;
            // Just spinning and shooting are ruled out here. For the rest, the piece behaves like
            // the base piece.
            case Prototype.MissingReel:
                DefineAs(piece, Tag.Obstacle, Tag.Colorless, Tag.MissingReel);
                piece.CanSpinAwayBehavior = _spinAwayBehaviorCant;
                piece.CanShootBehavior = _shootBehaviorCant;
                break;
            case Prototype.MissingSquare: DefineMissingSquare(piece); break;
            case Prototype.Maker: DefineMaker(piece); break;

            case Prototype.Artifact: DefineTreasure(piece, Tag.Artifact, Tag.BigGem); break;
            case Prototype.Chalice: DefineTreasure(piece, Tag.Chalice); break;
            case Prototype.Charm: DefineTreasure(piece, Tag.Charm); break;
            case Prototype.Crown: DefineTreasure(piece, Tag.Crown); break;
            case Prototype.Diamond: DefineTreasure(piece, Tag.Diamond); break;
            case Prototype.Ruby: DefineTreasure(piece, Tag.Ruby); break;
            // The assignment has to follow DefineCollectible to be sure of having the last word on
            // covering.
            case Prototype.Key:
                DefineCollectible(piece, Tag.Key);
                piece.CanCoverBehavior = _cantCover;
                break;
            case Prototype.Ring:
                DefineCollectible(piece, Tag.Ring);
                // With null, the piece beneath decides whether the ring can be covered. What
                // happens once it is covered is up to _ringCovered.
                piece.CanCoverBehavior = null;
                piece.CoveredBehavior = _ringCovered;
                break;

            // Debris, mine carts and totems get no damage behaviour of their own here, just one
            // for spawning. Behaviours for the separate squares are set in the Define overload for
            // InternalPrototype.
            case Prototype.Debris:
                DefineAs(piece, Tag.Colorless, Tag.Treasure, Tag.Debris, Tag.BigGem);
                piece.SpawnedBehavior = _spawnDebris;
                break;
            case Prototype.MineCart:
                DefineAs(piece, Tag.Colorless, Tag.Container, Tag.MineCart, Tag.BigGem);
                piece.SpawnedBehavior = _spawnMineCart;
                break;
            case Prototype.Totem:
                DefineAs(piece, Tag.Colorless, Tag.Treasure, Tag.Totem, Tag.BigGem, Tag.Automatch);
                piece.SpawnedBehavior = _spawnTotems;
                break;

            case Prototype.ABurst:
                DefinePowerup(piece, Tag.ABurst);
                piece.DamagedBehavior = _aBurstEffect;
                break;
            // HBurst and VBurst share the same turn behaviour and both start paused. Keep the two
            // cases alike, since _turnSwapBursts serves both.
            case Prototype.HBurst:
                DefinePowerup(piece, Tag.HBurst);
                piece.DamagedBehavior = HorizontalBurstBehavior;
                piece.TurnElapsedBehavior = _turnSwapBursts;
                piece.Paused = true;
                break;
            case Prototype.VBurst:
                DefinePowerup(piece, Tag.VBurst);
                piece.DamagedBehavior = VerticalBurstBehavior;
                piece.TurnElapsedBehavior = _turnSwapBursts;
                piece.Paused = true;
                break;
            // This has the effect of a VBurst, but no turn behaviour and no pause, so the swapping
            // of bursts doesn't apply to it in a lesson.
            case Prototype.TutorialVBurst:
                DefinePowerup(piece, Tag.VBurst, Tag.Tutorial);
                piece.DamagedBehavior = VerticalBurstBehavior;
                break;
            case Prototype.BlueSuperwild: DefineSuperwild(piece, config, Tag.SuperwildBlue); break;
            case Prototype.GreenSuperwild: DefineSuperwild(piece, config, Tag.SuperwildGreen); break;
            case Prototype.PurpleSuperwild: DefineSuperwild(piece, config, Tag.SuperwildPurple); break;
            case Prototype.RedSuperwild: DefineSuperwild(piece, config, Tag.SuperwildRed); break;
            case Prototype.YellowSuperwild: DefineSuperwild(piece, config, Tag.SuperwildYellow); break;
            case Prototype.OrangeSuperwild: DefineSuperwild(piece, config, Tag.SuperwildOrange); break;
            // The colored superwilds pass one tag each. This one names Superwild itself and has to
            // add Colorless and Tappable explicitly.
            case Prototype.ColorlessSuperwild: DefineSuperwild(piece, config, Tag.Superwild, Tag.Colorless, Tag.Tappable); break;

            case Prototype.TutorialShaded: DefineMarker(piece, Tag.Shaded); break;
            case Prototype.TutorialHighlighted: DefineMarker(piece, Tag.Highlighted); break;
            case Prototype.TutorialPointout: DefineMarker(piece, Tag.Pointout); break;
        }
    }

    /// <summary>
    /// A big piece is made of a top-left square, which is the master, and remainder squares. Tags
    /// such as Debris or MineCart are passed just for the top-left square.
    /// </summary>
    private void Define(InternalPrototype gemType, LuGemPiece piece)
    {
        switch (gemType)
        {
            case InternalPrototype.TotemTopLeft: DefineTotemPart(piece, Tag.Treasure, Tag.Totem); break;
            case InternalPrototype.TotemRemainder: DefineTotemPart(piece); break;
            case InternalPrototype.DebrisTopLeft:
                DefineBlockMaster(piece, Tag.Debris);
                // The remainder squares refer damage to this one, so a single blast can reach it
                // through several squares. That is why debris and mine carts use the once variants
                // for bursts. They differ in whether the burst is blocked or passes on.
                piece.DamagedBehavior = _removeHitOnce;
                piece.HitByBurstBehavior = _burstDamageOnceBlock;
                break;
            case InternalPrototype.MineCartTopLeft:
                DefineBlockMaster(piece, Tag.MineCart);
                piece.DamagedBehavior = _makeRubies;
                piece.HitByBurstBehavior = _burstDamageOncePass;
                break;
            // Both kinds of remainder forward damage, bursts and superwild spread to the master,
            // so they need no hits or effects of their own and can share one case.
            case InternalPrototype.DebrisRemainder:
            case InternalPrototype.MineCartRemainder:
                DefineBlockPart(piece);
                piece.DamagedBehavior = _damageReferToMaster;
                piece.HitByBurstBehavior = _burstReferToMaster;
                piece.SuperwildSpreadBehavior = _superwildSpreadReferToMaster;
                break;
        }
    }

    private static void AddTags(LuGemPiece piece, params ReadOnlySpan<Tag> tags)
    {
        // An empty list is allowed and adds nothing.
        foreach (var tag in tags)
            piece.AddTag(tag);
    }

    /// <summary>Replaces the tag of a basic gem with other tags.</summary>
    private static void DefineAs(LuGemPiece piece, params ReadOnlySpan<Tag> tags)
    {
        // BasicGem is the one tag removed. Other tags already on the piece, such as Opaque, stay
        // until something clears them, as MakeTransparent does.
        piece.ClearTag(Tag.BasicGem);
        AddTags(piece, tags);
    }

    /// <summary>Lets other pieces interact with the piece beneath.</summary>
    private static void MakeTransparent(LuGemPiece piece)
    {
        // The two tags exclude each other, so they have to change together.
        piece.ClearTag(Tag.Opaque);
        piece.AddTag(Tag.Transparent);
    }

    /// <summary>
    /// Keeps a piece in its square when there is space below it, both straight down and diagonally.
    /// A piece that needs a special rule for one direction sets that behaviour after this call or
    /// sets both itself.
    /// </summary>
    private void Fix(LuGemPiece piece)
    {
        piece.SpaceBelowBehavior = _spaceBelowFixed;
        piece.DiagonalSpaceBelowBehavior = _spaceBelowFixed;
    }

    /// <summary>
    /// Covers match size and burst size together. Chains and spreaders don't use it, because they
    /// leave the match size to the piece beneath and just the burst size uncounted.
    /// </summary>
    private void CountForNothing(LuGemPiece piece)
    {
        piece.MatchSizeBehavior = _dontCountSize;
        piece.BurstSizeBehavior = _dontCountSize;
    }

    /// <summary>
    /// Adds to the base piece without clearing BasicGem, so callers that don't want that tag have
    /// to remove it afterwards.
    /// </summary>
    private void DefineGem(LuGemPiece piece, Tag color, LuGameConfig config)
    {
        piece.AddTag(color);
        piece.MatchSpreadBehavior = _colorful;
        piece.ColoredBehavior = _coloredGem;
        // With the setting off, the gem keeps the burst behaviour of the base piece.
        if (config.SuperwildsAffectAdjacent)
            piece.HitByBurstBehavior = _burstBasicGem;
    }

    /// <summary>
    /// Sets everything power-ups have in common except the effect itself. Callers have to set
    /// DamagedBehavior, or the power-up keeps that of the base piece. Being hit by a burst fires
    /// the power-up, which is what makes chains of bursts possible.
    /// </summary>
    private void DefinePowerup(LuGemPiece piece, params ReadOnlySpan<Tag> tags)
    {
        DefineAs(piece, tags);
        piece.CanHammerBehavior = _cantHammer;
        piece.ColoredBehavior = _nonColoredGem;
        piece.CanSpreadBehavior = _noVinesOrLava;
        piece.HitByBurstBehavior = _burstFireBurst;
    }

    private void DefineSuperwild(LuGemPiece piece, LuGameConfig config, params ReadOnlySpan<Tag> tags)
    {
        DefinePowerup(piece, tags);
        piece.DamagedBehavior = _superwildEffect;
        // Without combos, a burst must not set off a superwild, so it passes over the piece
        // instead. This has to come after DefinePowerup, which sets _burstFireBurst.
        if (!config.GetCombos())
            piece.HitByBurstBehavior = _burstImmunePass;
    }

    /// <summary>Defines a marker for a lesson, which has no effect on the rules.</summary>
    private static void DefineMarker(LuGemPiece piece, Tag mark)
    {
        DefineAs(piece, Tag.Tutorial, mark);
        MakeTransparent(piece);
        // Colorless would otherwise be a property of the marker itself, although the marker should
        // say nothing about color.
        piece.ClearColorless();
        // Null means that the piece beneath answers, so a marker can lie on any piece without
        // changing how it plays. If the base piece gains another behaviour, it has to be set to
        // null here too, or the marker would answer in place of the piece it marks.
        piece.DamagedBehavior = null;
        piece.FullyMatchedBehavior = null;
        piece.SpaceBelowBehavior = null;
        piece.DiagonalSpaceBelowBehavior = null;
        piece.MatchSizeBehavior = null;
        piece.BurstSizeBehavior = null;
        piece.CanCoverBehavior = null;
        piece.CanHammerBehavior = null;
        piece.RevealedBehavior = null;
        piece.HitByBurstBehavior = null;
        piece.CanSpinAwayBehavior = null;
        piece.CanShootBehavior = null;
    }
}
