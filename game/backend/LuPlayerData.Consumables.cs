/*
 * Keeps count of what the player owns and spends. GetCounter maps a ConsumableType to its counter,
 * and the methods that add, use up or total power-ups go through it, while gold has methods of its
 * own. AddGold and RemoveGold also report their change to LuAnalytics. Other getters turn the
 * counts into dictionaries of texts, and two sets hold the boosters tapped and enabled.
 */
using System.Globalization;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

/// <summary>The player's coins, tricks and boosters, and the boosters chosen for the next puzzle.</summary>
public sealed partial class LuPlayerData
{
    private const string UnknownKind = "unknown_powerup_type";

    /// <summary>
    /// The kinds that GetPowerupTotals lists, the same ones for which GetCounter has a counter. A
    /// new kind has to go into both, or its total is missing or reads 0.
    /// </summary>
    private static readonly ConsumableType[] _counted =
    [
        ConsumableType.Hammer, ConsumableType.Shifter, ConsumableType.StartBurst, ConsumableType.StartSuperwild,
        ConsumableType.StartRockets, ConsumableType.StartBomb, ConsumableType.DoubleLaser, ConsumableType.ContinueToken,
    ];

    private readonly HashSet<ConsumableType> _tappedBoosts = [];
    private readonly HashSet<ConsumableType> _enabledBoosts = [];

    public int GetPowerupTotal(ConsumableType type) => GetCounter(type)?.Value ?? 0;
    public int GetGold() => Gold.Value;
    /// <summary>
    /// Sets the balance alone, with no report and no change to the totals.
    /// </summary>
    public void SetGold(int amount) => Gold.Value = amount;

    public void AddGold(int amount, string location, int transactionId, ZoJsonDictionary? levelData, ZoJsonDictionary? purchaseData)
    {
        Gold.Value += amount;
        if (purchaseData is not null)
        {
            // Only gold with purchase data counts as bought. A price of 499 adds 4.99 to the
            // amount. If the price is missing, an error is logged, but the gold and the purchase
            // still count.
            IapPurchaseCount.Value++;
            if (purchaseData.ContainsKey("price"))
                IapPurchaseAmount.Value += float.Parse(purchaseData.GetString("price") ?? "", CultureInfo.InvariantCulture) / 100f;
            else
                ZoDebug.LogError("Error - no price attached to purchase data");
        }
        LuAnalytics.Instance.LogCurrencyAdded("coins", amount, location, transactionId, levelData, purchaseData);
    }

    public void RemoveGold(int amount, ConsumableType consumableType, int consumableQuantity, string location, int transactionId, ZoJsonDictionary? levelData)
    {
        Gold.Value -= amount;
        // Both values move by the same amount: removing 30 from 100 leaves 70 and adds 30 to the
        // total spent.
        GoldSpent.Value += amount;
        LuAnalytics.Instance.LogCurrencyRemoved(
            "coins", amount, location, GetAnalyticsNameForPowerupType(consumableType), consumableQuantity, transactionId, levelData);
    }

    /// <summary>The last four arguments describe place and time for reports.</summary>
    public void AddPowerups(ConsumableType type, int amount, string location, string levelKey, bool isFree, ZoJsonDictionary? levelData, int continueTokenNumber)
    {
        // A type without a counter, such as Gold, adds nothing here, which is why ClaimDailyBonus
        // sends gold to AddGold.
        if (GetCounter(type) is { } counter)
            counter.Value += amount;
        if (!isFree)
            PowerupPurchaseCount.Value++;
    }

    public void DecrementPowerups(ConsumableType type, string location, string levelKey, ZoJsonDictionary? levelData, int continueTokenNumber)
    {
        if (GetCounter(type) is { } counter)
            counter.Value--;
        string name = GetAnalyticsNameForPowerupUsageType(type);
        // Usage is kept by name and not by type. The first hammer finds no entry, reads the
        // default 0 and stores 1 under hammers.
        PowerupsUsed.SetInt(name, PowerupsUsed.GetInt(name, 0) + 1);
    }

    public int GetGoldSpent() => GoldSpent.Value;
    public int GetPowerupPurchaseCount() => PowerupPurchaseCount.Value;
    public int GetIapPurchaseCount() => IapPurchaseCount.Value;
    public float GetIapPurchaseAmount() => IapPurchaseAmount.Value;

    /// <summary>
    /// Refresh returns the counters to their defaults, whereas Clear sets them to 0. Continue
    /// tokens are in neither the boosts nor the tricks.
    /// </summary>
    public void RefreshBoosts() => Refresh(StartBursts, StartSuperwilds, DoubleLasers, StartRockets, StartBombs);
    public void ClearAllBoosts() => Clear(StartBursts, StartSuperwilds, DoubleLasers, StartRockets, StartBombs);
    public void RefreshTricks() => Refresh(Hammers, Shifters);
    public void ClearAllTricks() => Clear(Hammers, Shifters);

    /// <summary>
    /// Gold is caught before the general case, which would otherwise name it gold. StartBurst
    /// becomes startburst, and a number outside the enum gives the unknown name instead of its
    /// digits.
    /// </summary>
    public static string GetAnalyticsNameForPowerupType(ConsumableType type) => type switch
    {
        ConsumableType.Gold => UnknownKind,
        ConsumableType.ContinueToken => "continue",
        _ when Enum.IsDefined(type) => type.ToString().ToLowerInvariant(),
        _ => UnknownKind,
    };

    /// <summary>
    /// Adds an s, as in hammers or continues, but leaves the unknown name as it is.
    /// </summary>
    public static string GetAnalyticsNameForPowerupUsageType(ConsumableType type)
        => GetAnalyticsNameForPowerupType(type) is var name && name == UnknownKind ? UnknownKind : name + "s";

    /// <summary>
    /// Before the first use, lists the counted kinds with 0. After it, only the kinds used appear,
    /// so a missing key then means 0.
    /// </summary>
    public ZoJsonDictionary GetPowerupsUsed()
        => PowerupsUsed.Count > 0 ? AsTexts(PowerupsUsed) : MakeTexts(_counted, GetAnalyticsNameForPowerupUsageType, static _ => 0);

    public ZoJsonDictionary GetPowerupTotals() => MakeTexts(_counted, GetAnalyticsNameForPowerupUsageType, GetPowerupTotal);

    public ZoJsonDictionary GetLevelPlays()
        => LevelPlays.Count > 0
            ? AsTexts(LevelPlays)
            : MakeTexts(["starts", "completes", "fails", "restarts", "abandons"], static name => name, static _ => 0);

    public void ClearTappedBoosts() => _tappedBoosts.Clear();
    public void MarkBoostTapped(ConsumableType type) => _tappedBoosts.Add(type);
    public bool IsBoostTapped(ConsumableType type) => _tappedBoosts.Contains(type);
    public void ClearActiveBoosts() => _enabledBoosts.Clear();
    /// <summary>
    /// Hands out the set itself, not a copy. It changes with later calls to EnableBoost, and a
    /// caller's change to it changes the player's choice.
    /// </summary>
    public HashSet<ConsumableType> GetEnabledBoosts() => _enabledBoosts;
    public HashSet<ConsumableType> GetTappedBoosts() => _tappedBoosts;
    public bool IsBoostEnabled(ConsumableType type) => _enabledBoosts.Contains(type);

    public void EnableBoost(ConsumableType type, bool enabled)
    {
        if (enabled)
            _enabledBoosts.Add(type);
        else
            _enabledBoosts.Remove(type);
    }

    private ZoItemCounter? GetCounter(ConsumableType type) => type switch
    {
        ConsumableType.Hammer => Hammers,
        ConsumableType.Shifter => Shifters,
        ConsumableType.StartBurst => StartBursts,
        ConsumableType.StartSuperwild => StartSuperwilds,
        ConsumableType.StartRockets => StartRockets,
        ConsumableType.StartBomb => StartBombs,
        ConsumableType.DoubleLaser => DoubleLasers,
        ConsumableType.ContinueToken => ContinueTokens,
        _ => null,
    };

    private static void Refresh(params ReadOnlySpan<ZoItemCounter> counters)
    {
        foreach (var counter in counters)
            ResetToDefault(counter);
    }

    private static void Clear(params ReadOnlySpan<ZoItemCounter> counters)
    {
        foreach (var counter in counters)
            counter.Value = 0;
    }

    /// <summary>
    /// Builds a new dictionary, so the stored counts remain numbers and DecrementPowerups can go on
    /// adding to them.
    /// </summary>
    private static ZoJsonDictionary AsTexts(ZoJsonDictionary counts)
    {
        var texts = new ZoJsonDictionary();
        foreach (string key in counts.Keys)
            texts.SetString(key, counts.GetInt(key, 0).ToString(CultureInfo.InvariantCulture));
        return texts;
    }

    private static ZoJsonDictionary MakeTexts<T>(T[] items, Func<T, string> getName, Func<T, int> getCount)
    {
        var texts = new ZoJsonDictionary();
        foreach (var item in items)
            texts.SetString(getName(item), getCount(item).ToString(CultureInfo.InvariantCulture));
        return texts;
    }
}
