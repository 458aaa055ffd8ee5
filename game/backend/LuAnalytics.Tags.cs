/*
 * Numbers the optional entries of an analytics record, so that one ulong can name any combination
 * of them. The Get methods join the bits of related entries with OR, and their groups share no
 * bit. LuAnalytics joins three of the groups again in GenericTags, namely environment, player
 * statistics and inventory, and passes the result to AttachGenericPayloads.
 */
namespace Lumbrel.Backend;

/// <summary>The optional entries of a record about a level, a player or a purchase, with one bit each.</summary>
public sealed partial class LuAnalytics
{
    /// <summary>
    /// Each entry is a single bit and must stay unique, or two entries couldn't be told apart in a
    /// mask. The numbers have gaps: 0, 13, 16, 17, 22 and 23 aren't used here.
    /// </summary>
    public const ulong GameEnvironment = 1UL << 1;
    public const ulong GameVersion = 1UL << 2;
    public const ulong VintrellConfigId = 1UL << 3;
    public const ulong Fps = 1UL << 4;
    public const ulong GameId = 1UL << 5;
    public const ulong Authenticated = 1UL << 6;
    public const ulong FriendsOnline = 1UL << 7;
    public const ulong HighestLevel = 1UL << 8;
    public const ulong HighestTask = 1UL << 9;
    public const ulong PlayedTime = 1UL << 10;
    public const ulong CurrentLevelAttempts = 1UL << 11;
    public const ulong GameEvents = 1UL << 12;
    public const ulong PowerupsUsed = 1UL << 14;
    public const ulong GoldSpent = 1UL << 15;
    public const ulong PowerupPurchaseCount = 1UL << 18;
    public const ulong IapPurchaseCount = 1UL << 19;
    public const ulong LevelPlays = 1UL << 20;
    public const ulong Gold = 1UL << 21;
    public const ulong Powerups = 1UL << 24;
    public const ulong LevelNum = 1UL << 25;
    public const ulong LevelKey = 1UL << 26;
    public const ulong LevelType = 1UL << 27;
    public const ulong LevelMechanics = 1UL << 28;
    public const ulong LevelGoal = 1UL << 29;
    public const ulong GoalProgress = 1UL << 30;
    public const ulong SpinsRemaining = 1UL << 31;
    /// <summary>
    /// From bit 32 on, the UL suffix is essential. With a plain int, a shift by 32 wraps to a shift
    /// by 0 and gives 1.
    /// </summary>
    public const ulong SpinsMade = 1UL << 32;
    public const ulong WildsSpun = 1UL << 33;
    public const ulong ReelClears = 1UL << 34;
    public const ulong MatchStats = 1UL << 35;
    public const ulong MatchesBeforeContinue = 1UL << 36;
    public const ulong MatchesAfterContinue = 1UL << 37;
    public const ulong PowerupsUsedAtLevel = 1UL << 38;
    public const ulong Boosts = 1UL << 39;
    public const ulong BurstsUsed = 1UL << 40;
    public const ulong ReliefLevel = 1UL << 41;
    public const ulong NoWilds = 1UL << 42;
    public const ulong TuningVersion = 1UL << 43;
    public const ulong TargetWinRate = 1UL << 44;
    public const ulong LoadingTime = 1UL << 45;
    public const ulong PurchaseLocation = 1UL << 46;
    public const ulong PurchaseName = 1UL << 47;
    public const ulong PurchasePrice = 1UL << 48;
    public const ulong PurchaseDiscount = 1UL << 49;
    public const ulong PurchaseConsumables = 1UL << 50;
    public const ulong PurchaseTransactionId = 1UL << 51;
    /// <summary>
    /// Belongs to none of the groups below, so a caller who wants it has to add it to the mask.
    /// </summary>
    public const ulong SegmentNames = 1UL << 52;

    /// <summary>
    /// Bits 1 to 4, which makes 2 + 4 + 8 + 16 = 30.
    /// </summary>
    public static ulong GetEnvironmentAnalyticsTags() => GameEnvironment | GameVersion | VintrellConfigId | Fps;

    public static ulong GetPlayerStatsAnalyticsTags()
        => GameId | Authenticated | FriendsOnline | HighestLevel | HighestTask | PlayedTime | CurrentLevelAttempts | GameEvents;

    /// <summary>
    /// Not part of GenericTags, unlike the player statistics above.
    /// </summary>
    public static ulong GetPlayerStatsExtendedAnalyticsTags()
        => PowerupsUsed | GoldSpent | PowerupPurchaseCount | IapPurchaseCount | LevelPlays;

    public static ulong GetInventoryAnalyticsTags() => Gold | Powerups;

    public static ulong GetLevelAnalyticsTags()
        => LevelNum | LevelKey | LevelType | LevelMechanics | LevelGoal | GoalProgress | SpinsRemaining | SpinsMade | WildsSpun |
            ReelClears | MatchStats | MatchesBeforeContinue | MatchesAfterContinue | PowerupsUsedAtLevel | Boosts | BurstsUsed |
            ReliefLevel | NoWilds | TuningVersion | TargetWinRate | LoadingTime;

    public static ulong GetPurchaseAnalyticsTags()
        => PurchaseLocation | PurchaseName | PurchasePrice | PurchaseDiscount | PurchaseConsumables | PurchaseTransactionId;
}
