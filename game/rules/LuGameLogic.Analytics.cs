/*
 * Builds the dictionary of figures that describes the level and the play so far, limited to the
 * entries that Facts.LevelAnalyticsTags asks for. GetLevelAnalyticsData passes the description of
 * most entries as a delegate, so an unwanted entry isn't computed. The private Describe methods
 * turn state that the class keeps, such as the burst counters and _matchSizes, into text or nested
 * dictionaries. GetLevelMechanics reads the mixes and patterns of the level definition instead, so
 * it doesn't look at the gems now in play. Numbers are formatted with the invariant culture, so
 * the device's language doesn't change them.
 */
using System.Globalization;
using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>Collects the level's data for the analytics.</summary>
public sealed partial class LuGameLogic
{
    private static readonly LuGemFilter _wildFilter = LuGemFilter.RequireTag(Tag.Wild);

    private string _tuningVersion = "";
    private int _targetWinRate;

    /// <summary>Collects the entries whose tags are all set.</summary>
    public ZoJsonDictionary GetLevelAnalyticsData()
    {
        var data = new ZoJsonDictionary();
        // Read once, so that number, key and type describe the same spot. Without a current spot,
        // NoSpot supplies all three.
        var spot = CurrentSpot ?? LuProgressSpot.NoSpot();
        AddText("level_num", LuAnalytics.LevelNum, () => Whole(spot.LevelNumber));
        AddText("level_key", LuAnalytics.LevelKey, spot.GetLevelKey);
        AddText("level_type", LuAnalytics.LevelType, () => spot.Mode.ToString().ToLowerInvariant());
        if (Has(LuAnalytics.LevelMechanics))
            data.SetList("level_mechanics", GetLevelMechanics());
        // One tag switches on both forms of the goal, the raw value and the derived one. N0 rounds
        // to a whole number and groups the digits, so 1200 becomes "1,200".
        AddDictionary("goal_raw", LuAnalytics.LevelGoal, () => DescribeGoals(static subgoal => subgoal.Required, "N0"));
        AddDictionary("goal", LuAnalytics.LevelGoal, () => DescribeGoals(static subgoal => subgoal.DerivedRequired, "N0"));
        AddDictionary("goal_progress_raw", LuAnalytics.GoalProgress, () => DescribeGoals(static subgoal => subgoal.Progress, "N0"));
        // Derived progress keeps three decimals, so a half is sent as "0.500", where N0 would lose
        // the fraction.
        AddDictionary("goal_progress", LuAnalytics.GoalProgress, () => DescribeGoals(static subgoal => subgoal.DerivedProgress, "N3"));
        AddText("spins_remaining", LuAnalytics.SpinsRemaining, () => Whole(SpinsRemaining));
        AddText("spins_made", LuAnalytics.SpinsMade, () => Whole(SpinsMade));
        AddText("wilds_spun", LuAnalytics.WildsSpun, () => Whole(_wildsSpun));
        AddText("reel_cleared", LuAnalytics.ReelClears, () => Whole(NumReelClears));
        AddDictionary("match_stats", LuAnalytics.MatchStats, DescribeMatches);

        // The game never offers to continue a lost level, so all matches count as made before one.
        AddText("total_moves_made_before_continue", LuAnalytics.MatchesBeforeContinue, () => Whole(_matchSizes.Count));
        AddText("total_moves_made_after_continue", LuAnalytics.MatchesAfterContinue, static () => "0");
        AddDictionary("bursts_used", LuAnalytics.BurstsUsed, () => Describe(
            ("horizontal", _hBurstsUsed), ("vertical", _vBurstsUsed), ("area", _aBurstsUsed), ("super", _superWildsUsed), ("combo", _comboBurstsUsed)));
        AddText("relief_level", LuAnalytics.ReliefLevel, DescribeRelief);
        if (Has(LuAnalytics.NoWilds))
            data.SetBool("no_wilds", !HasWildsOnReels());
        AddDictionary("power_ups_used", LuAnalytics.PowerupsUsedAtLevel, () => Describe(
            ("shifters", _shiftersUsed), ("hammers", _hammersUsed), ("continues", ContinuesUsed)));
        AddDictionary("boosts", LuAnalytics.Boosts, DescribeBoosts);
        // A tuning version that has been set wins; as long as it is empty, the bundle version
        // takes its place.
        AddText("tuning_version", LuAnalytics.TuningVersion, () => _tuningVersion.Length > 0 ? _tuningVersion : Facts.BundleVersion);
        AddText("target_win_rate", LuAnalytics.TargetWinRate, () => Whole(_targetWinRate));
        AddText("loading_time", LuAnalytics.LoadingTime, Facts.GetPuzzleLoadTime);
        return data;

        // Comparing with the tag instead of with zero means that a tag of several bits needs all
        // of them: for tag 6, flags 4 give 4 and fail, while flags 7 give 6 and pass.
        bool Has(ulong tag) => (Facts.LevelAnalyticsTags & tag) == tag;

        void AddText(string key, ulong tag, Func<string> describe)
        {
            if (Has(tag))
                data.SetString(key, describe());
        }

        // The delegate runs after the check, so DescribeMatches doesn't sort the shared list when
        // its tag is off.
        void AddDictionary(string key, ulong tag, Func<ZoJsonDictionary> describe)
        {
            if (Has(tag))
                data.SetDictionary(key, describe());
        }
    }

    /// <summary>The kinds of pieces that the level can bring into play, sorted.</summary>
    public ZoJsonList GetLevelMechanics()
    {
        // The set removes duplicates, since a piece can occur in several mixes and patterns.
        // Ordinal order puts capitals before small letters, and it is settled before the names are
        // lowercased: "Zap" comes before "ant" and stays there as "zap".
        var names = new SortedSet<string>(StringComparer.Ordinal);
        foreach (string mixName in LevelDefinition.BoardMixes.Concat(LevelDefinition.ReelMixes))
        {
            var mix = LevelDefinition.GetNamedMix(mixName);
            // For a null mix the count is null and the comparison false, so the loop doesn't
            // start.
            for (int i = 0; i < mix?.GetElementCount(); i++)
            {
                // Elements with practically no weight are left out, as they would hardly ever be
                // drawn.
                if (mix.GetFractionalWeight(i) > 0.00001f)
                    mix.GetGemForElement(i).Pieces.ForEach(piece => AddPieceIdentifier(piece, names));
            }
        }
        for (int i = 0; i < LevelDefinition.GetNamedPatternCount(); i++)
        {
            // Patterns that delete are skipped, because the gems they list are taken away and not
            // brought into play. A null pattern fails the same test.
            if (LevelDefinition.GetPattern(i) is { ApplyOperation: not (LuPattern.Operation.Delete or LuPattern.Operation.DeletePieces) } pattern)
                AddMechanics(pattern.Gems, names);
        }
        var mechanics = new ZoJsonList();
        foreach (string name in names)
            mechanics.AddString(name.ToLowerInvariant());
        return mechanics;
    }

    /// <summary>
    /// Adds the pieces on all squares of a pattern's board and, for makers, what they make, because
    /// a product is a mechanic even if it isn't on the board yet. This goes one step deep: a
    /// product isn't asked for products of its own.
    /// </summary>
    private static void AddMechanics(LuBoard board, SortedSet<string> names)
    {
        for (int x = 0; x < board.Dimensions.X; x++)
        {
            for (int y = 0; y < board.Dimensions.Y; y++)
            {
                foreach (var piece in board.GetGemsInSquare(x, y).SelectMany(static entry => entry.Gem.Pieces))
                {
                    AddPieceIdentifier(piece, names);
                    // The product is created just to read its identifier and isn't put on a board.
                    if (GetProduct(piece) is { } product)
                        AddPieceIdentifier(MakeGem(product), names);
                }
            }
        }
    }

    /// <summary>The piece that a maker makes.</summary>
    private static Prototype? GetProduct(LuGemPiece maker)
    {
        // The tests run in order and the first match wins, so a piece with two maker tags gives
        // one product. A frog maker with a negative TimeUntilAction falls through to the other
        // tags and gives null if it has none of them.
        if (maker.HasTag(Tag.FrogMaker) && maker.TimeUntilAction >= 0)
            return Prototype.GoldenFrog;
        if (maker.HasTag(Tag.IceMaker))
            return Prototype.Ice;
        if (maker.HasTag(Tag.VineMaker))
            return Prototype.Vines;
        return maker.HasTag(Tag.LavaMaker) ? Prototype.Lava : null;
    }

    private static void AddPieceIdentifier(LuGemPiece piece, SortedSet<string> mechanics)
    {
        // Markers for missing squares and reels are no mechanics. The test stands here so that it
        // covers mixes, patterns and products alike.
        if (!piece.HasTag(Tag.MissingSquare) && !piece.HasTag(Tag.MissingReel))
            mechanics.Add(piece.DebugIdentifier);
    }

    /// <summary>
    /// The caller picks the figure and its precision, so the four goal entries share this loop.
    /// Goals are numbered from one by their place in _goalProgress: the first becomes "goal1" and
    /// holds one text per subgoal Id.
    /// </summary>
    private ZoJsonDictionary DescribeGoals(Func<LuGoalProgress.Subgoal, float> getValue, string format)
    {
        var goals = new ZoJsonDictionary();
        for (int i = 0; i < _goalProgress.Count; i++)
        {
            var goal = new ZoJsonDictionary();
            foreach (var subgoal in _goalProgress[i].Subgoals)
                goal.SetString(subgoal.Id, getValue(subgoal).ToString(format, CultureInfo.InvariantCulture));
            goals.SetDictionary("goal" + Whole(i + 1), goal);
        }
        return goals;
    }

    private ZoJsonDictionary DescribeMatches()
    {
        var stats = new ZoJsonDictionary();
        // Sorting lets minimum, maximum and median be read by index. It reorders the shared list
        // itself, so the order in which the matches were made is lost, while the count that
        // another entry reports stays the same.
        _matchSizes.Sort();
        int middle = _matchSizes.Count / 2;
        // Without matches, the indexes below and Average would throw, so the four figures are
        // zero.
        if (_matchSizes.Count == 0)
        {
            foreach (string key in (ReadOnlySpan<string>)["min", "max", "average", "median"])
                stats.SetInt(key, 0);
            return stats;
        }
        // An odd count has one middle element; an even one needs the mean of two. Sizes 3, 3, 4
        // and 6 give middle 2 and (3 + 4) / 2.0 = 3.5. Dividing by 2.0 keeps the half that integer
        // division would drop.
        double median = _matchSizes.Count % 2 == 1 ? _matchSizes[middle] : (_matchSizes[middle - 1] + _matchSizes[middle]) / 2.0;
        stats.SetInt("min", _matchSizes[0]);
        stats.SetInt("max", _matchSizes[^1]);
        stats.SetString("average", _matchSizes.Average().ToString("N2", CultureInfo.InvariantCulture));
        stats.SetString("median", median.ToString("N2", CultureInfo.InvariantCulture));
        return stats;
    }

    private string DescribeRelief()
    {
        float multiplier = LuGameConfig.Instance.UserRelief_WildMultiplier;
        return DynamicUserReliefOn ? multiplier.ToString("N2", CultureInfo.InvariantCulture) : "1.0f";
    }

    /// <summary>
    /// Judges by the mixes for the reels and not by the gems that stand there now. One wild element
    /// with a weight above zero is enough.
    /// </summary>
    private bool HasWildsOnReels()
    {
        foreach (string mixName in LevelDefinition.ReelMixes)
        {
            var mix = LevelDefinition.GetNamedMix(mixName);
            for (int i = 0; i < mix?.GetElementCount(); i++)
            {
                if (_wildFilter.Matches(mix.GetGemForElement(i)) && mix.GetFractionalWeight(i) > 0f)
                    return true;
            }
        }
        return false;
    }

    /// <summary>For each boost that the game offers: whether the player tapped it, and whether it is on.</summary>
    private ZoJsonDictionary DescribeBoosts()
    {
        var boosts = new ZoJsonDictionary();
        foreach (var (key, boost) in (ReadOnlySpan<(string, ConsumableType)>)
        [
            ("doublelasers", ConsumableType.DoubleLaser), ("startbursts", ConsumableType.StartBurst),
            ("startsuperwilds", ConsumableType.StartSuperwild), ("startbombs", ConsumableType.StartBomb), ("startrockets", ConsumableType.StartRockets),
        ])
        {
            // A boost that isn't legal gets no key, which tells it apart from a legal one that was
            // left alone and is sent as "0", "0".
            if (!LuGameConfig.Instance.IsBoostLegal(boost))
                continue;
            // The list has no keys, so the order carries the meaning: tapped first, enabled
            // second. A boost that was tapped but isn't enabled gives "1", "0".
            var states = new ZoJsonList();
            states.AddString(Facts.TappedBoosts.Contains(boost) ? "1" : "0");
            states.AddString(Facts.EnabledBoosts.Contains(boost) ? "1" : "0");
            boosts.SetList(key, states);
        }
        return boosts;
    }

    private static ZoJsonDictionary Describe(params ReadOnlySpan<(string Key, int Value)> numbers)
    {
        var texts = new ZoJsonDictionary();
        foreach (var (key, value) in numbers)
            texts.SetString(key, Whole(value));
        return texts;
    }

    private static string Whole(int number) => number.ToString(CultureInfo.InvariantCulture);
}
