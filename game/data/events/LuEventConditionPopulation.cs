/*
 * Replaces its progress with a fresh count of the board at each record, whatever the record's
 * kind, so progress can fall as well as rise and the condition can stop being met.
 */
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Compares the current number of gem groups on the board that pass a filter.</summary>
public sealed class LuEventConditionPopulation(LuGemFilter filter, int requirement, LuEventConditionPopulation.Comparator comparator)
    : LuCountingEventCondition(requirement)
{
    /// <summary>
    /// Must match Comparison in order, because the cast goes by number.
    /// </summary>
    public enum Comparator { Greater, Less, GreaterEqual, LessEqual, Equal }

    public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent)
    {
        int oldProgress = Progress;
        bool wasMetBefore = WasMet(logic);
        Progress = logic.Board.CountGemGroups(filter, onlyGemLevel: false);
        // The reported amount is the difference and may be negative: a count going from 5 to 3
        // reports -2.
        if (!wasMetBefore)
            ReportProgress(oldProgress, Progress - oldProgress, results, logic, owningEvent);
        return WasMet(logic);
    }

    public override LuGemGroup? GetGemForCondition() => filter.GetSampleGem();

    public override bool WasMet(LuGameLogic logic) => Compare(Progress, (Comparison)comparator, Requirement);

    public override string GetGoalText(float partialProgress, bool useShortText, LuConfigViewTable viewTable)
        => CountText("Have", partialProgress, useShortText, viewTable);
}
