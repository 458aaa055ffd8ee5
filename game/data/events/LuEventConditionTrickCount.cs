/*
 * Reads the number of hammers or shifters from the player's facts at each check and stores no
 * progress of its own, so the result follows the number up and down.
 */
using System.Globalization;
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Compares the number of the player's hammers or shifters. Never met in a look-ahead game.</summary>
public sealed class LuEventConditionTrickCount(
    LuEventConditionTrickCount.TrickType trickType, LuEventConditionTrickCount.Comparator comparator, int value) : LuStateEventCondition
{
    public enum TrickType { Hammer, Shifter }

    /// <summary>
    /// Kept in the order of Comparison for the cast in WasMet.
    /// </summary>
    public enum Comparator { Greater, Less, GreaterEqual, LessEqual, Equal }

    /// <summary>
    /// Testing ReallyPlaying first means a look-ahead game doesn't read the facts.
    /// </summary>
    public override bool WasMet(LuGameLogic logic)
        => logic.ReallyPlaying
            && Compare(logic.Facts.CountTricks(trickType == TrickType.Hammer ? ConsumableType.Hammer : ConsumableType.Shifter), (Comparison)comparator, value);

    public override string GetGoalText(float partialProgress, bool useShortText, LuConfigViewTable viewTable)
        => $"Does player have {comparator} {value.ToString(CultureInfo.InvariantCulture)} {trickType}";
}
