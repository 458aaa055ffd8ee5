/*
 * Holds the awaited kind of action and, for one kind, the squares that count. Validation keeps the
 * two settings consistent before they become a runtime condition.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Waits for an action of the player.</summary>
public sealed class LuConfigEventConditionUIAction : LuConfigEventCondition
{
    public readonly ZoStringBackedEnum<LuEventConditionUIAction.UIType> ActionType = new(LuEventConditionUIAction.UIType.AnyBoardSquare, ZoEnumType.Sequential);
    public readonly ZoList<LuConfigPointInt2d> BoardSquares = new(ZoValidityChecks.Optional);

    public override LuEventCondition MakeRuntimeObject()
        => new LuEventConditionUIAction(ActionType, LuConfigPointInt2d.MakeRuntimeList(BoardSquares));

    /// <summary>
    /// SpecificBoardSquare with 0 squares fails because no square could ever fit; AnyBoardSquare
    /// with 2 squares fails because the list would be ignored.
    /// </summary>
    public override string? DoCustomValidation() => (ActionType.Value == LuEventConditionUIAction.UIType.SpecificBoardSquare, BoardSquares.Count) switch
    {
        (true, 0) => "Specific board square event type must have a list of board squares defined.",
        (false, > 0) => "Board squares should only be defined for specific board square type UI event.",
        _ => base.DoCustomValidation(),
    };
}
