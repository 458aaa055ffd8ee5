using Lumbrel.Data;

namespace Lumbrel.Rules;

/// <summary>
/// Reports from a puzzle to the tournament, the player's profile and the analytics. An implementation overrides only what it
/// needs; look-ahead copies report nothing.
/// </summary>
public interface ILuPuzzleReports
{
    static readonly ILuPuzzleReports Silent = new NoReports();

    /// <summary>Called after every count of the score, also when it stayed the same.</summary>
    void ScoreCounted(int total)
    {
    }

    /// <summary>The level sets a flag for the player.</summary>
    void VariableSet(string name)
    {
    }

    /// <summary>The level gives the player hammers or shifters.</summary>
    void TricksGranted(ConsumableType trick, int amount, LuGameLogic logic)
    {
    }

    /// <summary>The level sends an analytics event of its own.</summary>
    void CustomEvent(string eventName, LuGameLogic logic)
    {
    }

    /// <summary>Called when several spins in a row offer few legal shots.</summary>
    void BadSpinLimitReached(LuGameLogic logic)
    {
    }

    private sealed class NoReports : ILuPuzzleReports;
}
