/*
 * Ties the game's configuration together: one file, found under SingletonKey, refers to the
 * screens, dialogs, products and levels and contains the view tables, scores and feature switches.
 * Code reaches it through Instance, and Screens and Dialogs are shortcuts that start there. The
 * Get methods turn switches into plain booleans; the one for paid spins first looks at the match
 * parameters, where "false" and "1" both forbid them and a missing key leaves the decision to the
 * configured switch. DoCustomValidation guards the boosts and the level table, and IsBoostLegal
 * relies on the same list of boosts.
 */
using Lumbrel.Backend;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>The game's main configuration: refers to all other files and contains the switches and numbers of play.</summary>
public sealed class LuGameConfig : ZoClientConfigFile
{
    /// <summary>
    /// Serves both as the default file name in the constructor and as the key that Instance looks
    /// up, so the two can't drift apart.
    /// </summary>
    public const string SingletonKey = "LumbrelConfig";

    public readonly ZoClientConfigFileAsset<LuServerSettingsConfig> ServerSettings = new();
    public readonly ZoOrderedSet<ZoClientConfigFileAsset<LuProduct>> IapProductsTable = new(ZoValidityChecks.Positive);
    public readonly ZoEditableDictionary<ZoClientConfigFileAsset<LuConfigLevel>> LevelTable = new(ZoValidityChecks.NotEmpty);
    /// <summary>
    /// The sets simple, moderate and complex come in the same order as the entries of
    /// ComplexityMultipliers in LuScoringTable.
    /// </summary>
    public readonly ZoList<ZoString> SimpleLevelKeys = new(ZoValidityChecks.NotEmpty);
    public readonly ZoList<ZoString> ModerateLevelKeys = new(ZoValidityChecks.NotEmpty);
    public readonly ZoList<ZoString> ComplexLevelKeys = new(ZoValidityChecks.NotEmpty);
    public readonly ZoList<ZoString> TestLevelKeys = new(ZoValidityChecks.NotEmpty);
    public readonly ZoList<ZoString> ShelfLevelKeys = new(ZoValidityChecks.NotEmpty);
    public readonly ZoClientConfigFileAsset<LuDialogScenes> DialogScenes = new();
    public readonly ZoClientConfigFileAsset<LuScreens> GameScreens = new();
    /// <summary>
    /// Created with the optional checks, unlike the dialogs and screens above, so readers should be
    /// ready for an absent file.
    /// </summary>
    public readonly ZoClientConfigFileAsset<LuServerLockedContent> LockedContent = new(ZoValidityChecks.Optional);
    public readonly ZoClientConfigFileAsset<LuLocalNotifications> LocalNotifications = new(ZoValidityChecks.Optional);
    public readonly ZoReadonlyInt MainPathMaxLevel = new(0);
    public readonly ZoReadOnlyBool SmartLaserOnLastSpin = new(true);
    public readonly ZoReadOnlyBool SuperwildsAffectAdjacent = new(true);
    /// <summary>
    /// A list of lists: each outer entry is a group of consumables, so one reward can consist of
    /// several items.
    /// </summary>
    public readonly ZoList<ZoList<LuConsumable>> DailyBonusRewards = new();
    public readonly ZoList<LuContinueLevel> ContinueLevels = new(ZoValidityChecks.NotEmpty);
    public readonly ZoReadOnlyString AppStoreLinkAndroid = new("https://game.lumbrel.invalid/android");
    public readonly ZoReadOnlyString AppStoreLinkIOS = new("https://game.lumbrel.invalid/ios");
    public readonly ZoReadOnlyString ShareSubject = new(ZoValidityChecks.Optional);
    public readonly ZoReadOnlyString ShareText = new(ZoValidityChecks.Optional);
    public readonly ZoDisplayString SpinButtonText = new("Spin");
    /// <summary>
    /// The two view tables are independent. An entry added to one isn't found in the other, and
    /// each needs its own fallback template.
    /// </summary>
    public readonly LuConfigViewTable MasterViewTable = new();
    public readonly LuConfigViewTable LightWeightViewTable = new();
    public readonly ZoList<LuPuzzleMusicTheme> PuzzleMusics = new(ZoValidityChecks.Optional);
    public readonly ZoOrderedSet<ZoClientConfigFileAsset<LuConfigPromoURI>> PromoURIs = new(ZoValidityChecks.Optional);
    public readonly ZoReadonlyInt UserRelief_AttemptNumber = new(3);
    public readonly ZoReadOnlyFloat UserRelief_WildMultiplier = new(2f, ZoValidityChecks.Positive);
    public readonly ZoReadOnlyBool DailyBonusEnabled = new(true);
    public readonly ZoReadOnlyBool HammersFullyMatchMultiHit = new(false);
    public readonly ZoReadOnlyBool SmartBurstMakesArea = new(false);
    public readonly ZoReadOnlyBool DeterministicBursts = new(false);
    public readonly ZoReadOnlyBool ChooseSuperwildColor = new(false);
    public readonly ZoReadOnlyBool Combos = new(true);
    public readonly ZoReadOnlyBool PayForSpinsEnabled = new(true);
    public readonly ZoReadOnlyBool ShowRulesOnLevelStart = new(true);
    public readonly ZoReadonlyInt NumPausesAllowed = new(0, ZoValidityChecks.Positive);
    public readonly ZoReadOnlyBool ReelLaserAlwaysProgressesGoal = new(false);
    public readonly ZoReadOnlyBool AlternateInputModes = new(true);
    public readonly ZoReadOnlyBool HighlightValidMoves = new(false);
    public readonly ZoReadOnlyBool ShowTutorialOnInstall = new(true);
    public readonly ZoList<ZoStringBackedEnum<ConsumableType>> Boosts = new(ZoValidityChecks.NotEmpty);
    public readonly ZoClientConfigFileAsset<ZoRefreshRate> PuzzleRefreshRate = new(ZoValidityChecks.Optional);
    public readonly ZoClientConfigFileAsset<ZoRefreshRate> DefaultRefreshRate = new(ZoValidityChecks.Optional);
    public readonly LuScoringTable ScoringTable = new();

    public LuGameConfig() : this(SingletonKey, ClientConfigFolderName)
    {
    }

    public LuGameConfig(string fileName, string folderName) : base(fileName, folderName)
    {
    }

    /// <summary>Loaded on first use. The game can't run without it.</summary>
    public static LuGameConfig Instance => ZoAssetDatabase.GetConfigFileForKey<LuGameConfig>(SingletonKey);

    /// <summary>
    /// Both shortcuts go through Instance on each read and demand a value, so they are meant for
    /// code that runs once the configuration is available.
    /// </summary>
    public static LuScreens Screens => Instance.GameScreens.ValueNotNull;
    public static LuDialogScenes Dialogs => Instance.DialogScenes.ValueNotNull;

    protected override bool CacheJsonNode => true;

    /// <summary>
    /// Tells whether the configuration offers this boost, not whether the type is a boost at all.
    /// With StartBomb, DoubleLaser and StartBurst listed, StartRockets gives false although
    /// validation would accept it as an entry.
    /// </summary>
    public bool IsBoostLegal(ConsumableType boostType)
    {
        foreach (var boost in Boosts)
        {
            if (boost.Value == boostType)
                return true;
        }
        return false;
    }

    public bool GetHammersFullyMatch() => HammersFullyMatchMultiHit;
    public bool GetReelLaserAlwaysProgressesGoal() => ReelLaserAlwaysProgressesGoal;
    public bool GetAlternateInputModes() => AlternateInputModes;
    public bool GetHighlightValidMoves() => HighlightValidMoves;
    public bool GetDeterministicBursts() => DeterministicBursts;
    public bool GetSmartBurstMakesArea() => SmartBurstMakesArea;
    public bool GetChooseSuperwildColor() => ChooseSuperwildColor;
    public bool GetCombos() => Combos;
    /// <summary>
    /// A constant with no field behind it, so unlike its neighbours it can't be switched off by
    /// configuration.
    /// </summary>
    public bool GetFreeSpinsEnabled() => true;

    /// <summary>A running match may override this. A text that isn't a boolean forbids paid spins.</summary>
    public bool GetPayForSpinsEnabled(IReadOnlyDictionary<string, string>? matchParameters)
        => matchParameters is not null && matchParameters.TryGetValue("PayForSpinsEnabled", out string? text)
            ? bool.TryParse(text, out bool enabled) && enabled
            : PayForSpinsEnabled;

    /// <summary>
    /// Returns the text of the first problem only, so a wrong boost hides an undefined level table
    /// until it is corrected. The order matters: the list must exist before it is counted, and an
    /// entry must be defined before its value is read.
    /// </summary>
    public override string? DoCustomValidation()
    {
        if (Boosts.IsNullOrUndefined)
            return "Boosts table must be defined.";
        // Exactly three: a list of two fails just as a list of four does.
        if (Boosts.Count != 3)
            return "Boosts table must have 3 entries.";
        // The index in the messages starts at 0, so "Boosts 2" is the last entry.
        for (int i = 0; i < Boosts.Count; i++)
        {
            if (Boosts[i].IsNullOrUndefined)
                return $"Boosts {i} must be defined.";
            // These five types are the only ones accepted. A new boost type must be added here
            // before a configuration can list it.
            if (Boosts[i].Value is not (ConsumableType.StartBomb or ConsumableType.DoubleLaser or ConsumableType.StartBurst
                or ConsumableType.StartRockets or ConsumableType.StartSuperwild))
            {
                return $"Boosts {i} must be a boost.";
            }
        }
        return LevelTable.IsNull ? "Undefined level table." : base.DoCustomValidation();
    }
}
