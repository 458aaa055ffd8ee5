/*
 * Works in two phases. The record that sets a goal fixes the requirement from the board's size and
 * takes the fitting pieces already there as progress; after that, each created piece that passes
 * the filter adds one through the inherited counting.
 */
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>
/// Requires pieces that pass a filter on every free square. The number of squares is determined when the goal is set.
/// </summary>
public sealed class LuEventConditionFillBoardWithGems(LuGemFilter filter) : LuCountingEventCondition(NotYetKnown)
{
    /// <summary>
    /// A negative requirement keeps WasMet false until a goal has been set; without that test,
    /// progress 0 would already exceed -1.
    /// </summary>
    private const int NotYetKnown = -1;

    private static readonly LuGemFilter _invincibleFilter = LuGemFilter.RequireTag(LuGemPiece.Tag.Invincible);

    public LuGemFilter Filter { get; } = filter;

    public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent)
    {
        if (results is LuMoveResultsSetGoal)
        {
            var board = logic.Board;
            // Squares held by invincible pieces can't be filled: a board of 8 by 6 with 4 of them
            // requires 44.
            Requirement = board.Dimensions.X * board.Dimensions.Y - board.CountGemGroups(_invincibleFilter, onlyGemLevel: true);
            Progress = board.CountGemGroups(Filter, onlyGemLevel: false);
            return WasMet(logic);
        }
        return results is LuMoveResultsGemPieceCreated created
            && Filter.Matches(created.CreatedPiece)
            && CountOne(results, logic, owningEvent);
    }

    public override LuGemGroup? GetGemForCondition() => Filter.GetSampleGem();

    public override bool WasMet(LuGameLogic logic) => Requirement >= 0 && Progress >= Requirement;

    public override string GetGoalText(float partialProgress, bool useShortText, LuConfigViewTable viewTable)
    {
        // Capping the progress keeps the rest from going below zero: 44 required and 50 reached
        // gives 44 - 44 = 0.
        int left = Requirement - (int)MathF.Min(partialProgress, Requirement);
        return useShortText ? Whole(left) : $"Make {Whole(left)} {GetPieceName(viewTable, left > 1)}";
    }
}
