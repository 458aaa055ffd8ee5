/*
 * Builds the behaviour objects that pieces share, grouped by the interface they implement. Field
 * initializers create them before the constructor's body runs, so they are ready when that body
 * starts. Most take no arguments; the rest are set up with tags, prototypes or nested behaviours,
 * some of them through StopSpread and StopSpreadWhenChomped. Because one object serves many
 * pieces, anything that a behaviour stored in its own fields would be shared by those pieces too.
 */
using Lumbrel.Behaviours;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>Creates the behaviours once, for use by all pieces. Missing behaviours show what a piece can't do.</summary>
public sealed partial class LuDefinitionTableGems
{
    /// <summary>The effect of a horizontal rocket, used by pieces that turn into one.</summary>
    public ILuDamagedBehavior HorizontalBurstBehavior { get; } = new LuDamagedBehaviorHBurst();

    /// <summary>The effect of a vertical rocket, used by pieces that turn into one.</summary>
    public ILuDamagedBehavior VerticalBurstBehavior { get; } = new LuDamagedBehaviorVBurst();

    /// <summary>
    /// The first four fields combine two choices, damage or immunity and passing or blocking. Both
    /// choices are fixed by the class, so a piece changes its reaction by using another field, not
    /// by setting a value.
    /// </summary>
    private readonly ILuHitByBurstBehavior _burstDamagePass = new LuHitByBurstBehaviorMatchAndPass();
    private readonly ILuHitByBurstBehavior _burstImmunePass = new LuHitByBurstBehaviorImmuneAndPass();
    private readonly ILuHitByBurstBehavior _burstDamageBlock = new LuHitByBurstBehaviorMatchAndBlock();
    private readonly ILuHitByBurstBehavior _burstImmuneBlock = new LuHitByBurstBehaviorImmuneAndBlock();
    private readonly ILuHitByBurstBehavior _burstParentBased = new LuHitByBurstBehaviorMatchAndParent();
    private readonly ILuHitByBurstBehavior _burstFireBurst = new LuHitByBurstBehaviorDeferredExplode();
    private readonly ILuHitByBurstBehavior _burstBasicGem = new LuHitByBurstBehaviorSpreadSuperwilds();
    private readonly ILuHitByBurstBehavior _superwildOnly = new LuHitByBurstBehaviorOnlySuperwild();
    /// <summary>
    /// Forwarding to a master is split over three interfaces: this field for bursts,
    /// _superwildSpreadReferToMaster for superwilds and _damageReferToMaster for damage. A change
    /// to how pieces forward has to consider all three classes.
    /// </summary>
    private readonly ILuHitByBurstBehavior _burstReferToMaster = new LuHitByBurstBehaviorReferToMaster();
    /// <summary>
    /// This field and the next share a class and differ in stopsProjectile alone, so a change to
    /// how that class recognises a repeated hit affects both.
    /// </summary>
    private readonly ILuHitByBurstBehavior _burstDamageOnceBlock = new LuHitByBurstBehaviorDamageIfUnique(stopsProjectile: true);
    private readonly ILuHitByBurstBehavior _burstDamageOncePass = new LuHitByBurstBehaviorDamageIfUnique(stopsProjectile: false);

    private readonly ILuSuperwildSpreadBehavior _superwildSpreadObstacle = new LuSuperwildSpreadBehaviorDamage();
    private readonly ILuSuperwildSpreadBehavior _superwildSpreadImmune = new LuSuperwildSpreadBehaviorImmune();
    private readonly ILuSuperwildSpreadBehavior _superwildSpreadObstacleOnce = new LuSuperwildSpreadBehaviorDamageOnce();
    private readonly ILuSuperwildSpreadBehavior _superwildSpreadReferToMaster = new LuSuperwildSpreadBehaviorReferToMaster();

    private readonly ILuDamagedBehavior _removeHitOnce = new LuDamagedBehaviorRemoveHitOnce();
    private readonly ILuDamagedBehavior _damageReferToMaster = new LuDamagedBehaviorReferToMaster();
    private readonly ILuDamagedBehavior _removeHit = new LuDamagedBehaviorRemoveHit();
    private readonly ILuDamagedBehavior _nextColor = new LuDamagedBehaviorNextColor();
    private readonly ILuDamagedBehavior _randomColor = new LuDamagedBehaviorRandomColor();
    private readonly ILuDamagedBehavior _fullyMatch = new LuDamagedBehaviorFullyMatch();
    private readonly ILuDamagedBehavior _superwildEffect = new LuDamagedBehaviorSuperwild();
    /// <summary>
    /// The plain horizontal and vertical bursts have no field in this group, because the public
    /// properties HorizontalBurstBehavior and VerticalBurstBehavior already hold them. The wide
    /// versions below are separate classes, so a change to a plain burst's class needs a look at
    /// its wide one.
    /// </summary>
    private readonly ILuDamagedBehavior _aBurstEffect = new LuDamagedBehaviorABurst();
    private readonly ILuDamagedBehavior _wideABurst = new LuDamagedBehaviorWideAreaBurst();
    private readonly ILuDamagedBehavior _wideVBurst = new LuDamagedBehaviorWideVerticalBurst();
    private readonly ILuDamagedBehavior _wideHBurst = new LuDamagedBehaviorWideHorizontalBurst();
    private readonly ILuDamagedBehavior _plusBurst = new LuDamagedBehaviorPlusBurst();
    private readonly ILuDamagedBehavior _widePlusBurst = new LuDamagedBehaviorWidePlusBurst();
    private readonly ILuDamagedBehavior _wholeBoardBurst = new LuDamagedBehaviorWholeBoard();
    private readonly ILuDamagedBehavior _spreadBursts = new LuDamagedBehaviorSpreadBursts();
    /// <summary>
    /// The nested behaviour has to be a new object, since a field initializer can't read another
    /// instance field such as _removeHitOnce. A setting added to one of the two therefore doesn't
    /// reach the other.
    /// </summary>
    private readonly ILuDamagedBehavior _makeRubies = new LuDamagedBehaviorSpawnGem(Prototype.Ruby, new LuDamagedBehaviorRemoveHitOnce());

    /// <summary>
    /// For ice this gives a behaviour for the Ice tag, which holds one for the IceMaker tag, which
    /// holds the RemoveHit damage. Hitting the ice thus concerns its makers as well. Both tags have
    /// the same type, so the compiler doesn't notice if they are swapped.
    /// </summary>
    private readonly ILuDamagedBehavior _stopIce = StopSpread(Tag.Ice, Tag.IceMaker, new LuDamagedBehaviorRemoveHit(), reportsStunned: false);
    private readonly ILuDamagedBehavior _stopVines = StopSpread(Tag.Vines, Tag.VineMaker, new LuDamagedBehaviorRemoveHit(), reportsStunned: false);
    private readonly ILuDamagedBehavior _stopLava = StopSpread(Tag.Lava, Tag.LavaMaker, new LuDamagedBehaviorRemoveHit(), reportsStunned: false);
    /// <summary>
    /// The makers name the same two tags in the same order as the fields above. They differ in the
    /// innermost damage, InfiniteHits in place of RemoveHit, and in reporting the stun from both
    /// levels. A new spreading obstacle with a maker needs a field of either sort.
    /// </summary>
    private readonly ILuDamagedBehavior _stopIceMaker = StopSpread(Tag.Ice, Tag.IceMaker, new LuDamagedBehaviorInfiniteHits(), reportsStunned: true);
    private readonly ILuDamagedBehavior _stopVineMaker = StopSpread(Tag.Vines, Tag.VineMaker, new LuDamagedBehaviorInfiniteHits(), reportsStunned: true);
    private readonly ILuDamagedBehavior _stopLavaMaker = StopSpread(Tag.Lava, Tag.LavaMaker, new LuDamagedBehaviorInfiniteHits(), reportsStunned: true);

    private readonly ILuChompedBehavior _chompRunLink = new LuChompedBehaviorActivateLinkedGem();
    /// <summary>
    /// The chain has the same two levels as _stopIce but ends in null where that one has its damage
    /// behaviour. Being chomped and being hit are thus set up separately, and a change to one
    /// leaves the other as it was.
    /// </summary>
    private readonly ILuChompedBehavior _chompStopIce = StopSpreadWhenChomped(Tag.Ice, Tag.IceMaker, reportsStunned: false);
    private readonly ILuChompedBehavior _chompStopVines = StopSpreadWhenChomped(Tag.Vines, Tag.VineMaker, reportsStunned: false);

    // Chomping lava only pauses lava. Its makers continue.
    private readonly ILuChompedBehavior _chompStopLava = new LuChompedBehaviorStopSpread(Tag.Lava, null, addStunResults: false);
    private readonly ILuChompedBehavior _chompStopIceMaker = StopSpreadWhenChomped(Tag.Ice, Tag.IceMaker, reportsStunned: true);
    private readonly ILuChompedBehavior _chompStopVineMaker = StopSpreadWhenChomped(Tag.Vines, Tag.VineMaker, reportsStunned: true);
    /// <summary>
    /// Names both tags, unlike _chompStopLava, so chomping a maker covers the lava and its makers,
    /// while chomping the lava itself leaves the makers out.
    /// </summary>
    private readonly ILuChompedBehavior _chompStopLavaMaker = StopSpreadWhenChomped(Tag.Lava, Tag.LavaMaker, reportsStunned: true);

    private readonly ILuMatchSpreadBehavior _transparentObstacle = new LuMatchSpreadBehaviorTransparentObstacle();
    private readonly ILuMatchSpreadBehavior _transparentFragileObstacle = new LuMatchSpreadBehaviorTransparentFragileObstacle();
    private readonly ILuMatchSpreadBehavior _colorful = new LuMatchSpreadBehaviorColorful();
    private readonly ILuMatchSpreadBehavior _colorfulObstacle = new LuMatchSpreadBehaviorColorfulObstacle();
    private readonly ILuMatchSpreadBehavior _obstacleSpread = new LuMatchSpreadBehaviorObstacle();
    private readonly ILuMatchSpreadBehavior _noSpread = new LuMatchSpreadBehaviorUnmatchable();

    private readonly ILuFullyMatchedBehavior _destroySelf = new LuFullyMatchedBehaviorDestroySelf();
    private readonly ILuFullyMatchedBehavior _destroyAndPass = new LuFullyMatchedBehaviorDestroyAndPass();
    private readonly ILuFullyMatchedBehavior _destroyAndSquare = new LuFullyMatchedBehaviorDestroySelfAndSquare();
    /// <summary>
    /// Wraps the behaviour that destroys the piece and its square in one that deals with the tags
    /// of neighbours. It needs its own inner object, because an initializer can't refer to
    /// _destroyAndSquare.
    /// </summary>
    private readonly ILuFullyMatchedBehavior _destroyWalls =
        new LuFullyMatchedBehaviorUpdateNeighborTags(new LuFullyMatchedBehaviorDestroySelfAndSquare());

    /// <summary>
    /// The same class defines TileZ, the layer that LuConfigSquareWithZ demands for tiles. Changing
    /// that constant therefore affects the validation of levels as well as this behaviour's class.
    /// </summary>
    private readonly ILuSpreadFromMatchBehavior _spreadTiles = new LuSpreadFromMatchBehaviorTiles();

    private readonly ILuRevealedBehavior _revealedMatch = new LuRevealedBehaviorFullyMatch();
    private readonly ILuRevealedBehavior _revealedDoNothing = new LuRevealedBehaviorDoNothing();
    private readonly ILuRevealedBehavior _revealedDamage = new LuRevealedBehaviorDamage();

    private readonly ILuSpaceBelowBehavior _spaceBelowDrop = new LuSpaceBelowBehaviorDrop();
    private readonly ILuSpaceBelowBehavior _spaceBelowFixed = new LuSpaceBelowBehaviorFixed();
    /// <summary>
    /// This is a real object and not a null reference, so a null test doesn't recognise it. The
    /// same holds for _openSquareBehaviorMissing.
    /// </summary>
    private readonly ILuSpaceBelowBehavior _spaceBelowMissing = new LuSpaceBelowBehaviorMissing();
    private readonly ILuSpaceBelowBehavior _spaceBelowMaker = new LuSpaceBelowBehaviorMaker();

    private readonly ILuMatchSizeBehavior _countSize = new LuMatchSizeBehaviorCount();
    private readonly ILuMatchSizeBehavior _dontCountSize = new LuMatchSizeBehaviorDontCount();

    private readonly ILuCanCoverBehavior _canCover = new LuCanCoverBehaviorCan();
    private readonly ILuCanCoverBehavior _cantCover = new LuCanCoverBehaviorCant();

    private readonly ILuCoveredBehavior _defaultCovered = new LuCoveredBehaviorRemoveGroup();
    private readonly ILuCoveredBehavior _lockCovered = new LuCoveredBehaviorAttachToGroup();
    private readonly ILuCoveredBehavior _ringCovered = new LuCoveredBehaviorReplaceBeneath();

    private readonly ILuCanHammerBehavior _canHammer = new LuCanHammerBehaviorCan();
    private readonly ILuCanHammerBehavior _cantHammer = new LuCanHammerBehaviorCant();

    private readonly ILuAtBottomBehavior _matchAtBottom = new LuAtBottomBehaviorFullyMatch();
    private readonly ILuAtBottomBehavior _skipBottom = new LuAtBottomBehaviorSkip();

    private readonly ILuColoredBehavior _coloredGem = new LuColoredBehaviorColor();
    private readonly ILuColoredBehavior _nonColoredGem = new LuColoredBehaviorNoColor();

    private readonly ILuCanShootBehavior _shootBehaviorCan = new LuShootBehaviorCan();
    private readonly ILuCanShootBehavior _shootBehaviorCant = new LuShootBehaviorCant();

    private readonly ILuCanSpinAwayBehavior _spinAwayBehaviorCan = new LuSpinAwayBehaviorCan();
    private readonly ILuCanSpinAwayBehavior _spinAwayBehaviorCant = new LuSpinAwayBehaviorCant();

    private readonly ILuFindOpenSquareBehavior _openSquareBehaviorMissing = new LuFindOpenSquareBehaviorMissing();

    private readonly ILuMatchInSquareBehavior _inSquareDamageGrass = new LuMatchInSquareBehaviorDamageGrass();
    private readonly ILuMatchInSquareBehavior _inSquareCheckForGrass = new LuMatchInSquareBehaviorCheckForGrass();

    /// <summary>
    /// Totems, debris and mine carts share one class and differ in the two internal prototypes
    /// passed to it, first the one for the top left square and then the one for the remainder.
    /// Another big object can be added with a pair of its own, without a new class.
    /// </summary>
    private readonly ILuSpawnedBehavior _spawnTotems =
        new LuSpawnBehaviorPlaceBigObjectPieces(InternalPrototype.TotemTopLeft, InternalPrototype.TotemRemainder);
    private readonly ILuSpawnedBehavior _spawnDebris =
        new LuSpawnBehaviorPlaceBigObjectPieces(InternalPrototype.DebrisTopLeft, InternalPrototype.DebrisRemainder);
    private readonly ILuSpawnedBehavior _spawnMineCart =
        new LuSpawnBehaviorPlaceBigObjectPieces(InternalPrototype.MineCartTopLeft, InternalPrototype.MineCartRemainder);
    private readonly ILuSpawnedBehavior _spawnSetFirstColor = new LuSpawnBehaviorSetFirstColor();
    private readonly ILuSpawnedBehavior _spawnSetRandomColor = new LuSpawnBehaviorSetRandomColor();
    /// <summary>
    /// The list is the whole choice of skins: a further skin tag has no effect on lava until it is
    /// added here.
    /// </summary>
    private readonly ILuSpawnedBehavior _spawnSetRandomLavaSkin =
        new LuSpawnBehaviorAddRandomTag([Tag.SkinVariant1, Tag.SkinVariant2, Tag.SkinVariant3]);
    private readonly ILuSpawnedBehavior _spawnMakeFromMix = new LuSpawnBehaviorMakeFromMix();

    private readonly ILuTurnElapsedBehavior _turnDoNothing = new LuTurnElapsedBehaviorDoNothing();
    private readonly ILuTurnElapsedBehavior _turnSpreadIce = new LuTurnElapsedBehaviorSpreadIce();
    private readonly ILuTurnElapsedBehavior _turnSpreadVines = new LuTurnElapsedBehaviorSpreadVines();
    private readonly ILuTurnElapsedBehavior _turnSpreadLava = new LuTurnElapsedBehaviorSpreadLava();
    private readonly ILuTurnElapsedBehavior _turnIceMaker = new LuTurnElapsedBehaviorIceMaker();
    private readonly ILuTurnElapsedBehavior _turnLavaMaker = new LuTurnElapsedBehaviorLavaMaker();
    private readonly ILuTurnElapsedBehavior _turnHop = new LuTurnElapsedBehaviorHopUp();
    private readonly ILuTurnElapsedBehavior _turnMaker = new LuTurnElapsedBehaviorMakerTiming();
    private readonly ILuTurnElapsedBehavior _makeFrogs = new LuTurnElapsedBehaviorSpawnFrogs();
    private readonly ILuTurnElapsedBehavior _chomp = new LuTurnElapsedBehaviorChomp();
    private readonly ILuTurnElapsedBehavior _clearHitOnce = new LuTurnElapsedBehaviorClearHitOnceData();
    private readonly ILuTurnElapsedBehavior _turnSwapBursts = new LuTurnElapsedBehaviorSwapBursts();

    /// <summary>
    /// A combined rule is built from single ones, and a rule that isn't in the list isn't applied.
    /// This one tests for vines and lava but not for ice, so it can't stand in for
    /// _noVinesOrIceOrLava.
    /// </summary>
    private readonly ILuCanSpreadBehavior _noVinesOrLava =
        new LuCanSpreadBehaviorMultiple([new LuCanSpreadBehaviorNoVines(), new LuCanSpreadBehaviorNoLava()]);
    /// <summary>
    /// Differs from _noVinesOrLava in its vine rule, which is the version that checks below. The
    /// order of the two rules is also reversed.
    /// </summary>
    private readonly ILuCanSpreadBehavior _noVinesCheckBelowNoLava =
        new LuCanSpreadBehaviorMultiple([new LuCanSpreadBehaviorNoLava(), new LuCanSpreadBehaviorNoVinesCheckBelow()]);
    private readonly ILuCanSpreadBehavior _noVinesOrIce =
        new LuCanSpreadBehaviorMultiple([new LuCanSpreadBehaviorNoVines(), new LuCanSpreadBehaviorNoIce()]);
    private readonly ILuCanSpreadBehavior _noVinesOrIceOrLava =
        new LuCanSpreadBehaviorMultiple([new LuCanSpreadBehaviorNoVines(), new LuCanSpreadBehaviorNoIce(), new LuCanSpreadBehaviorNoLava()]);
    /// <summary>
    /// Lava and ice are not treated alike. This set compares with both lava and ice and excludes
    /// vines, whereas _compareIce compares with ice alone and excludes lava. Copying one set to the
    /// other would change which of the two can spread onto the other.
    /// </summary>
    private readonly ILuCanSpreadBehavior _compareLava =
        new LuCanSpreadBehaviorMultiple([new LuCanSpreadBehaviorCompareLava(), new LuCanSpreadBehaviorCompareIce(), new LuCanSpreadBehaviorNoVines()]);
    private readonly ILuCanSpreadBehavior _compareIce =
        new LuCanSpreadBehaviorMultiple([new LuCanSpreadBehaviorCompareIce(), new LuCanSpreadBehaviorNoVines(), new LuCanSpreadBehaviorNoLava()]);
    /// <summary>
    /// Vines are compared with vines alone; ice and lava are excluded.
    /// </summary>
    private readonly ILuCanSpreadBehavior _compareVines =
        new LuCanSpreadBehaviorMultiple([new LuCanSpreadBehaviorNoIce(), new LuCanSpreadBehaviorCompareVines(), new LuCanSpreadBehaviorNoLava()]);

    private readonly ILuLevelStartBehavior _startFrogs = new LuLevelStartBehaviorConfigureFrogSpawner();
    private readonly ILuLevelStartBehavior _startWall = new LuLevelStartBehaviorSetWallSkin();

    private readonly ILuLinkedGemDestroyedBehavior _resetTimer = new LuLinkedGemDestroyedBehaviorResetTimer();

    /// <summary>
    /// Nests two behaviours: the outer one handles the spreader's tag and holds the inner one,
    /// which handles the maker's tag and holds the damage. The stun flag goes to both. The method
    /// must be static, because field initializers can't call instance methods, and each call
    /// creates a new chain.
    /// </summary>
    private static LuDamagedBehaviorStopSpread StopSpread(Tag spreader, Tag maker, ILuDamagedBehavior damage, bool reportsStunned) =>
        new(spreader, new LuDamagedBehaviorStopSpread(maker, damage, reportsStunned), reportsStunned);

    /// <summary>
    /// Builds the same two levels for chomping, with null in the place of a further behaviour. Both
    /// levels get a tag here, which is why _chompStopLava, with its single level, calls the
    /// constructor directly.
    /// </summary>
    private static LuChompedBehaviorStopSpread StopSpreadWhenChomped(Tag spreader, Tag maker, bool reportsStunned) =>
        new(spreader, new LuChompedBehaviorStopSpread(maker, null, reportsStunned), reportsStunned);
}
