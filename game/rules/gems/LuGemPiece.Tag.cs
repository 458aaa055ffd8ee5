/*
 * Puts kinds, properties, states and colours into one numbering, so that a single LuTagSet can
 * hold all that is said of a piece. LuTagSet uses the number as a bit position in two 64-bit
 * words, so a number must be unique and lie from 0 to 127; 128 would land on the same bit as 64.
 * AddTag and ClearTag in LuGemPiece set and remove some tags as consequences of others, namely
 * around colours, bursts and superwilds.
 */
namespace Lumbrel.Rules;

public sealed partial class LuGemPiece
{
    /// <summary>The kinds and states of a piece. Rules compare the numbers, and level files use the names.</summary>
    public enum Tag
    {
        // Kinds
        Obstacle = 0,
        BasicGem = 1,
        Treasure = 2,
        Tutorial = 45,
        Container = 50,

        // Bursts
        HBurst = 15,
        VBurst = 16,
        ABurst = 17,

        // Obstacles, goal pieces and other kinds
        Stone = 24,
        Ring = 30,
        SuperwildBlue = 25,
        SuperwildGreen = 26,
        SuperwildPurple = 27,
        SuperwildRed = 28,
        SuperwildYellow = 29,
        SuperwildOrange = 31,
        Diamond = 32,
        CrateTreasure = 33,
        Chest = 36,
        MissingReel = 39,
        MissingSquare = 41,
        Boulder = 43,
        Chain = 44,
        Highlighted = 46,
        Shaded = 47,
        Pointout = 48,
        BarrelTreasure = 51,
        Charm = 52,
        Crown = 53,
        Totem = 54,
        Grass = 55,
        Steel = 58,
        CrateEmpty = 59,
        BarrelEmpty = 60,
        Ice = 61,
        Vault = 63,
        Chalice = 64,
        IceMaker = 65,
        GoldenFrog = 66,
        FrogMaker = 67,
        Vines = 68,
        VineMaker = 69,
        Lock = 70,
        Tile = 71,
        Wall = 72,
        Artifact = 77,
        Chomper = 79,
        Debris = 82,
        Lava = 83,
        LavaMaker = 87,
        Ruby = 88,
        MineCart = 89,
        BarrelMystery = 91,
        Maker = 93,
        Key = 94,
        ColorBarrel = 97,
        Spawner = 98,

        // Properties
        CantCover = 3,
        DontMoveDown = 4,
        /// <summary>
        /// Follows from HBurst, VBurst or ABurst: AddTag sets it together with Tappable and
        /// Colorless, and ClearTag takes it away with them.
        /// </summary>
        Burst = 21,
        /// <summary>
        /// Follows from the six coloured superwild tags, and is also what ColorToSuperwildColor
        /// returns for anything but the six colours.
        /// </summary>
        Superwild = 23,
        Tappable = 22,
        Automatch = 34,
        MatchAtBottom = 35,
        SplashImmune = 37,
        BlockBursts = 38,
        Invincible = 40,
        CombinedBurst = 42,
        BigGem = 56,
        Spreader = 62,
        Transparent = 95,
        Opaque = 96,

        // Passing states
        Damaged = 78,
        JustMade = 49,
        FromBoardDrop = 92,
        Covered = 81,
        Hammered = 90,

        // Sides with a neighbour of the same kind
        Top = 73,
        Bottom = 74,
        Left = 75,
        Right = 76,

        // Looks
        Stealthy = 80,
        SkinVariant1 = 84,
        SkinVariant2 = 85,
        SkinVariant3 = 86,

        // Colour
        Colorless = 5,
        Blue = 6,
        Green = 7,
        Purple = 8,
        Red = 9,
        Yellow = 10,
        Orange = 11,
        /// <summary>
        /// MarkColors counts it as six colours, so a wild piece is Colored but not Monocolored.
        /// </summary>
        Wild = 12,
        Colored = 13,
        Monocolored = 14,
    }
}
