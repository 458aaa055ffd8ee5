/*
 * Declares the values of the player's profile, each with its default and validity check and, where
 * the usual handling does not fit, its own sync behaviour. SetMergeRule decides how a downloaded
 * value meets the local one, and DisableSync keeps a value on this device. Encode stamps the build
 * numbers before the base class turns the values into a node. The sync ids, ResetId and
 * ForceResyncAllData are bookkeeping for the request and response methods of this class, which
 * expect to be the ones that change them.
 */
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

/// <summary>
/// The player's profile: all counters, flags, scores and settings that are kept between puzzles. Field names are the keys in its
/// file.
/// </summary>
public sealed partial class LuPlayerData : ZoPlayerData
{
    public const string DefaultPlayerName = "Player";

    /// <summary>The placeholder for the player's name in texts.</summary>
    public const string PlayerNameStringKey = "$playerName";

    /// <summary>
    /// A new profile starts with the amounts given here. Stocks are ZoItemCounter and not ZoInt
    /// because PromoteOverOtherDevice relies on the counters' last offsets to keep local spending
    /// when another device has uploaded first.
    /// </summary>
    public readonly ZoItemCounter Hammers = new(3, ZoValidityChecks.Positive);
    public readonly ZoItemCounter Shifters = new(3, ZoValidityChecks.Positive);
    public readonly ZoItemCounter StartBursts = new(4, ZoValidityChecks.Positive);
    public readonly ZoItemCounter StartRockets = new(4, ZoValidityChecks.Positive);
    public readonly ZoItemCounter StartBombs = new(4, ZoValidityChecks.Positive);
    public readonly ZoItemCounter StartSuperwilds = new(4, ZoValidityChecks.Positive);
    public readonly ZoItemCounter DoubleLasers = new(4, ZoValidityChecks.Positive);
    public readonly ZoItemCounter ContinueTokens = new(0, ZoValidityChecks.Positive);
    public readonly ZoItemCounter Gold = new(1000, ZoValidityChecks.Positive);
    public readonly ZoString PlayerName = new ZoString(DefaultPlayerName, ZoValidityChecks.NotEmpty).SetMergeRule(ZoMergeRule.Replace);
    /// <summary>
    /// Max keeps the higher count in a merge, so a device that lags behind can't take progress
    /// back: 12 here and 9 downloaded stay 12.
    /// </summary>
    public readonly ZoInt PuzzlesCompleted = new ZoInt(0, ZoValidityChecks.Positive).SetMergeRule(ZoMergeRule.Max);
    public readonly ZoInt PuzzlesStarted = new ZoInt(0, ZoValidityChecks.Positive).SetMergeRule(ZoMergeRule.Max);
    /// <summary>
    /// SetCompleted puts this back to 0. Max would undo that in a merge, as 0 against an older 5
    /// would give 5, so the downloaded value simply replaces the local one.
    /// </summary>
    public readonly ZoInt PuzzleAttempts = new ZoInt(0).SetMergeRule(ZoMergeRule.Replace);
    public readonly ZoInt PuzzleMusicLastPlayed = new ZoInt(0, ZoValidityChecks.Positive).DisableSync();
    public readonly ZoBool ForceMusicLoad = new ZoBool(false, ZoValidityChecks.Optional).DisableSync();
    public readonly ZoBool TimedMusicStop = new ZoBool(false, ZoValidityChecks.Optional).DisableSync();
    public readonly ZoBool PlayEndingMusic = new ZoBool(false, ZoValidityChecks.Optional).DisableSync();
    public readonly ZoBool PlayOutOfSpinsMusic = new ZoBool(false, ZoValidityChecks.Optional).DisableSync();
    public readonly ZoBool PlayReturnToLevelMusic = new ZoBool(false, ZoValidityChecks.Optional).DisableSync();
    public readonly ZoBool PlayEndingStinger = new ZoBool(false, ZoValidityChecks.Optional).DisableSync();
    /// <summary>
    /// Min on a flag lets false win over true: once one side has turned the dialog off, a merge
    /// keeps it off.
    /// </summary>
    public readonly ZoBool AllowAuthOfferDialog = new ZoBool(true).SetMergeRule(ZoMergeRule.Min);
    public readonly ZoInt LevelNumberToShowAuthOffer = new(-1);
    public readonly ZoInt AuthOfferRemainingAutoAppearances = new(0);
    public readonly ZoBool PuzzleAbandoned = new ZoBool(false, ZoValidityChecks.Optional).DisableSync();
    public readonly ZoInt TipRemainingAppearances = new ZoInt(0).DisableSync();
    public readonly ZoJsonDictionary SelectedSkins = new(ZoValidityChecks.Optional);
    public readonly ZoJsonDictionary ClaimedRewards = new(ZoValidityChecks.Optional);
    public readonly LuMilestones TutorialFlags = new LuMilestones().DisableSync();
    /// <summary>
    /// LuProgressSpot.CurrentSpot looks for "Test" and "Shelf"; any other text, "Main" included,
    /// selects the main sequence.
    /// </summary>
    public readonly ZoString PuzzleMode = new ZoString("Main", ZoValidityChecks.NotEmpty).DisableSync();
    /// <summary>
    /// PuzzlesCompleted is one count for all level sets. Changing the set therefore keeps the
    /// number but points to another level: with 11 completed, the current one is level 12 of the
    /// newly selected list.
    /// </summary>
    public readonly ZoEnum<LuProgressSpot.LevelSet> SelectedLevelSet = new(LuProgressSpot.LevelSet.Simple, ZoEnumType.Sequential);
    public readonly ZoInt TestLevelNumber = new ZoInt(1, ZoValidityChecks.Positive).DisableSync();
    public readonly ZoInt ShelfLevelNumber = new ZoInt(1, ZoValidityChecks.Positive).DisableSync();
    public readonly ZoInt AllTimeBestScore = new ZoInt(1, ZoValidityChecks.Positive).DisableSync();
    public readonly ZoInt DailyBestScore = new ZoInt(1, ZoValidityChecks.Positive).DisableSync();
    /// <summary>
    /// The default is the start of the local day on which the object is created. It is read from
    /// the game host's clock, so a host must be in place before any profile is constructed, even a
    /// temporary one.
    /// </summary>
    public readonly ZoDateTime TimeOfDailyBestScore = new ZoDateTime(LuPlayerManager.Calendar.GetLocalNow().Date).DisableSync();
    public readonly ZoBool IsFirstInteractionDone = new ZoBool(false).DisableSync();
    public readonly ZoBool DailyBonusAvailableFromServer = new ZoBool(false).DisableSync();
    public readonly ZoJsonList UnclaimedBonusDaysFromServer = new ZoJsonList().DisableSync();
    public readonly LuMilestones PurchasedOneTimeIAPs = new();
    /// <summary>
    /// Encode sets this for uploads only, while BuildNumberLocal is set on each encoding. Replace
    /// takes the downloaded number even if it is lower than the local one.
    /// </summary>
    public readonly ZoInt BuildNumberServer = new ZoInt(0, ZoValidityChecks.Positive).SetMergeRule(ZoMergeRule.Replace);
    public readonly ZoInt BuildNumberLocal = new ZoInt(0, ZoValidityChecks.Positive).DisableSync();
    /// <summary>
    /// The id of the request that still waits for its answer, undefined when none is open. While it
    /// is set, CreateCachedSyncRequest sends all values and not just the changed ones.
    /// </summary>
    public readonly ZoString SyncPlayerDataId = new ZoString(ZoValidityChecks.Optional).DisableSync();
    public readonly ZoString PrevPlayerDataId = new ZoString(ZoValidityChecks.Optional).DisableSync();
    /// <summary>
    /// The default has to stay NeverSynced: HasSyncedWithServer compares with it, and
    /// EditorOnly_ResetToUnsyncedUser returns to it through ResetToDefault.
    /// </summary>
    public readonly ZoInt ResetId = new ZoInt(NeverSynced).DisableSync();
    /// <summary>
    /// Undefined means that no request was recorded, which ThrottleSyncRequest treats as long ago,
    /// so nothing has to wait.
    /// </summary>
    public readonly ZoDateTime TimeOfLastSyncRequest = new ZoDateTime(ZoValidityChecks.Optional).DisableSync();
    public readonly ZoDateTime TimeOfLastEventProcessing = new ZoDateTime(ZoValidityChecks.Optional).DisableSync();
    public readonly ZoBool ForceResyncAllData = new ZoBool(false, ZoValidityChecks.Optional).DisableSync();
    public readonly ZoString Adk = new ZoString(ZoValidityChecks.Optional).DisableSync();
    public readonly LuInstallDate InstallDate = new();
    public readonly ZoDictionary<ZoInt> PlacementButtonTaps = new(ZoValidityChecks.Optional);
    public readonly ZoJsonDictionary PowerupsUsed = new ZoJsonDictionary(ZoValidityChecks.Optional).DisableSync();
    public readonly ZoItemCounter GoldSpent = new(0, ZoValidityChecks.Positive);
    public readonly ZoItemCounter PowerupPurchaseCount = new(0, ZoValidityChecks.Positive);
    public readonly ZoItemCounter IapPurchaseCount = new(0, ZoValidityChecks.Positive);
    public readonly ZoFloat IapPurchaseAmount = new(0f, ZoValidityChecks.Positive);
    public readonly ZoJsonDictionary LevelPlays = new ZoJsonDictionary(ZoValidityChecks.Optional).DisableSync();
    public readonly ZoItemCounter PlayedTime = new(0, ZoValidityChecks.Positive);
    public readonly ZoDictionary<LuEventState> EventState = new();

    /// <summary>
    /// The player's id doubles as the file name in the folder for player data.
    /// CheckFor060To070Upgrade builds the same path when it moves an old profile.
    /// </summary>
    public LuPlayerData(string playerId) : base(playerId, ZoValidityChecks.Optional, PlayerDataFolderName)
    {
    }

    public LuPlayerData(string fileName, string relativePath) : base(fileName, relativePath)
    {
    }

    /// <summary>Creates a profile without a file of its own.</summary>
    public LuPlayerData() : this("TempInstance", "NoFilePath")
    {
    }

    public override ZoJsonNode Encode(ZoValueSource source)
    {
        // Must come before base.Encode, or the encoded profile would carry the number of the build
        // that wrote it last time.
        BuildNumberLocal.Value = ZoAppConfig.Instance.BuildNumber;
        if (EncodingForUpload(source))
            BuildNumberServer.Value = ZoAppConfig.Instance.BuildNumber;
        return base.Encode(source);
    }

    /// <summary>The player's progress in a live event.</summary>
    public sealed class LuEventState : ZoDictionary
    {
        /// <summary>
        /// Max goes by the order of LuEventStatus, so a merge can only move an event forward:
        /// InProgress here and Completed on the server give Completed.
        /// </summary>
        public readonly ZoEnum<LuEventStatus> Status = new ZoEnum<LuEventStatus>(LuEventStatus.NotStarted, ZoEnumType.Sequential).SetMergeRule(ZoMergeRule.Max);
        public readonly ZoItemCounter Progress = new(0, ZoValidityChecks.Positive);
        /// <summary>
        /// Levels from 0 to 3 are valid.
        /// </summary>
        public readonly ZoInt PowerupLevel = new(0, new ZoValidator(0, 3));

        /// <summary>
        /// The order is part of the merge rule of Status: a later member wins over an earlier one,
        /// so Completed beats Expired. A new member has to be placed with that in mind.
        /// </summary>
        public enum LuEventStatus { NotStarted, InProgress, Expired, Completed }
    }
}
