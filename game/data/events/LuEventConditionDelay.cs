/*
 * Adds one to the inherited progress for each state entry that stands for a move, and is met once
 * the required number is reached.
 */
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Counts moves: shot matches, fired power-ups and hammer uses.</summary>
public sealed class LuEventConditionDelay(int requirement) : LuCountingEventCondition(requirement)
{
    /// <summary>
    /// Other records return false without counting, even when the number was reached earlier; the
    /// owning event therefore asks WasMet as well.
    /// </summary>
    public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent)
        => results is LuMoveResultsStateEntry
        {
            Initiator: LuMoveResultsStateEntry.Reason.Matching or LuMoveResultsStateEntry.Reason.FiringBurst or LuMoveResultsStateEntry.Reason.UsingHammer,
        }
            && CountOne(results, logic, owningEvent);

    public override bool WasMet(LuGameLogic logic) => Progress >= Requirement;

    public override string GetGoalText(float partialProgress, bool useShortText, LuConfigViewTable viewTable)
    {
        // With 5 required and progress 2 this gives "Make 3 Moves."; progress beyond 5 gives 0.
        string remaining = Whole(Remaining(partialProgress));
        return useShortText ? remaining : $"Make {remaining} Moves.";
    }
}
