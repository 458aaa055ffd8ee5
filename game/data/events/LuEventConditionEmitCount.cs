/*
 * Counts emitted gem groups whose mix name equals the configured one and compares the count
 * through a configurable comparator.
 */
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Counts gem groups that came from a named mix.</summary>
public sealed class LuEventConditionEmitCount(string mixName, int requirement, LuEventConditionEmitCount.Comparator comparator)
    : LuCountingEventCondition(requirement)
{
    /// <summary>
    /// Cast by number to the base class's Comparison, so both enums must keep the same order.
    /// </summary>
    public enum Comparator { Greater, Less, GreaterEqual, LessEqual, Equal }

    public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent)
        => results is LuMoveResultsGemGroupEmitted emitted && emitted.MixName == mixName && CountOne(results, logic, owningEvent);

    /// <summary>
    /// With Less and 3 this is true from the start and turns false at the third group.
    /// </summary>
    public override bool WasMet(LuGameLogic logic) => Compare(Progress, (Comparison)comparator, Requirement);

    public override string GetGoalText(float partialProgress, bool useShortText, LuConfigViewTable viewTable)
    {
        float remaining = Remaining(partialProgress);
        return useShortText ? Whole(remaining) : $"Emit {Number(remaining)} gems from {mixName}";
    }
}
