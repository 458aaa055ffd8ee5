using Lumbrel.Data;

namespace Lumbrel.Rules;

/// <summary>
/// Where a puzzle tells what others want to know: the tournament, the player's profile, the analytics. Whoever wants to
/// hear implements what it needs; look-ahead copies report to nobody.
/// </summary>
public interface ILuPuzzleReports
{
    static readonly ILuPuzzleReports Silent = new NoReports();

    /// <summary>The score was counted anew; also called when it stayed the same.</summary>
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

    /// <summary>Spins keep coming out poor.</summary>
    void BadSpinLimitReached(LuGameLogic logic)
    {
    }

    private sealed class NoReports : ILuPuzzleReports;
}
