/*
 * Counts destroyed pieces that pass the filter, and compares the count through a configurable
 * comparator. The same filter supplies the sample gem that names the piece in the goal text.
 */
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Counts pieces that pass a filter and were fully matched.</summary>
public sealed class LuEventConditionGetGem(LuGemFilter filter, int requirement, LuEventConditionGetGem.Comparator comparator)
    : LuCountingEventCondition(requirement)
{
    /// <summary>
    /// The order must stay that of Comparison, since WasMet casts by number.
    /// </summary>
    public enum Comparator { Greater, Less, GreaterEqual, LessEqual, Equal }

    public LuGemFilter Filter { get; } = filter;

    /// <summary>
    /// A piece destroyed for a reason other than a full match adds nothing.
    /// </summary>
    public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent)
        => results is LuMoveResultsGemPieceDestroyed { Initiator: LuMoveResultsGemPieceDestroyed.Reason.FullyMatched } destroyed
            && Filter.Matches(destroyed.DestroyedGemPiece)
            && CountOne(results, logic, owningEvent);

    public override LuGemGroup? GetGemForCondition() => Filter.GetSampleGem();

    public override bool WasMet(LuGameLogic logic) => Compare(Progress, (Comparison)comparator, Requirement);

    /// <summary>
    /// With 5 required, progress 2 asks for 3 with the plural name, and progress 4 asks for 1 with
    /// the singular.
    /// </summary>
    public override string GetGoalText(float partialProgress, bool useShortText, LuConfigViewTable viewTable)
        => CountText("Match", partialProgress, useShortText, viewTable);
}
