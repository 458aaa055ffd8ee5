using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

// Names that the rules mention and whose real types are on their way. Whoever brings one in deletes it here.

public enum ConsumableType { Gold, Hammer, Shifter, StartBurst, StartSuperwild, StartRockets, StartBomb, DoubleLaser, ContinueToken }

public sealed class LuConfigGemPiece;

public sealed class LuConfigGemGroup;

public sealed class LuConfigGemMix;

public sealed class LuConfigPattern;

public sealed class LuConfigFilter;

public sealed class LuConfigTalkBubble;

public sealed class LuConfigHilightSlide;

public sealed class LuConfigLevel;

public sealed class LuEventPayloadOverrideHint
{
    public enum PositionMode { Programmatic, Overridden }

    public enum TimeMode { Programmatic, Overridden, Disabled }
}

public sealed class LuEventPayloadRunAnimation
{
    public enum TrickType { Hammer, Shifter, None }
}

public sealed class LuEventPayloadEnableUI
{
    public enum UIType { SpinButton, AllBoardSquares, SpecificBoardSquares, HammerTrick, ShifterTrick, QuitButton, MenuButton }

    public readonly record struct UIEnableAction(UIType Element, List<ZoPointInt2d> BoardSquares, LuGameLogic.UIElementState NewState);
}

public sealed class LuGameEvent
{
    public string Name { get; } = "";
}

public sealed class LuLevelDefinition
{
    public LuLevelDefinition MakeCopyForAI(Dictionary<object, object> originalsAndCopies) => throw new NotImplementedException();
}

public sealed class LuDefinitionTableGems
{
    public enum Prototype
    {
        BlueNormal, GreenNormal, OrangeNormal, PurpleNormal, RedNormal, YellowNormal, Wild,
        BarrelBlue, BarrelGreen, BarrelOrange, BarrelPurple, BarrelRed, BarrelMystery, BarrelTreasure, BarrelYellow,
        Chest, CrateTreasure, Debris, Maker, MineCart, VaultOrdered, VaultRandom, VaultSemiRandom, BarrelEmpty, Boulder,
        Chain, Chomper, ChomperStealth, CrateEmpty, Grass, Ice, IceMaker, Lava, LavaMaker, Lock, MissingReel,
        MissingSquare, Steel, Stone, Vines, VineMaker, Wall, Artifact, Chalice, Charm, Crown, Diamond, FrogMaker,
        GoldenFrog, Key, Ring, Ruby, Tile, Totem, ABurst, HBurst, VBurst, BlueSuperwild, GreenSuperwild,
        PurpleSuperwild, RedSuperwild, YellowSuperwild, OrangeSuperwild, ColorlessSuperwild, AnyBasicGem, Spawner,
        TutorialShaded, TutorialHighlighted, TutorialPointout, TutorialVBurst,
    }

    public static LuDefinitionTableGems Instance { get; } = new();

    public LuGemPiece MakeGem(Prototype gemType) => throw new NotImplementedException();

    public LuGemPiece MakeCombinedGem(List<LuGemPiece> componentPieces) => throw new NotImplementedException();
}
