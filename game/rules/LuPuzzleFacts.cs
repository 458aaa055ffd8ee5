using Lumbrel.Backend;
using Lumbrel.Data;

namespace Lumbrel.Rules;

/// <summary>
/// What a puzzle knows about the match and the player. The rules get nothing from anywhere else, so they also run on worker
/// threads and in tests. Without facts, the puzzle is played outside a match by a player without any items.
/// </summary>
public sealed record LuPuzzleFacts
{
    public static readonly LuPuzzleFacts None = new();

    /// <summary>The match's parameters by name; null outside a match.</summary>
    public IReadOnlyDictionary<string, string>? MatchParameters { get; init; }

    /// <summary>Earlier attempts of this player at the present puzzle.</summary>
    public int PuzzleAttempts { get; init; }

    public IReadOnlySet<ConsumableType> EnabledBoosts { get; init; } = new HashSet<ConsumableType>();

    public IReadOnlySet<ConsumableType> TappedBoosts { get; init; } = new HashSet<ConsumableType>();

    /// <summary>Whether a flag that levels set is set for the player. Called during play.</summary>
    public Func<string, bool> IsVariableSet { get; init; } = static _ => false;

    /// <summary>How many hammers or shifters the player has. Called during play.</summary>
    public Func<ConsumableType, int> CountTricks { get; init; } = static _ => 0;

    /// <summary>The tags that select which entries the level's analytics data holds.</summary>
    public ulong LevelAnalyticsTags { get; init; } = LuAnalytics.GetLevelAnalyticsTags();

    /// <summary>The loading time of the puzzle in seconds, as text. Called when the analytics data is collected.</summary>
    public Func<string> GetPuzzleLoadTime { get; init; } = static () => "0.00";

    public string BundleVersion { get; init; } = "";
}
