/*
 * Reads from a level which element changes, its new state and the phase, and turns them into a
 * LuEventPayloadEnableUI.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Allows or forbids buttons and squares.</summary>
public sealed class LuConfigEventPayloadEnableUI : LuConfigEventPayload
{
    public readonly ZoStringBackedEnum<LuEventPayloadEnableUI.UIType> Element = new(LuEventPayloadEnableUI.UIType.SpinButton, ZoEnumType.Sequential);
    public readonly ZoList<LuConfigPointInt2d> BoardSquares = new(ZoValidityChecks.Optional);
    public readonly ZoStringBackedEnum<LuGameLogic.UIElementState> NewState = new(LuGameLogic.UIElementState.Programmatic, ZoEnumType.Sequential);
    public readonly ZoStringBackedEnum<LuEventPayloadEnableUI.Phase> Phase = new(LuEventPayloadEnableUI.Phase.WaitForAction, ZoEnumType.Sequential);

    /// <summary>
    /// The squares are converted to plain points whatever Element says, while the other fields
    /// convert implicitly to their enum values.
    /// </summary>
    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadEnableUI(Element, LuConfigPointInt2d.MakeRuntimeList(BoardSquares), NewState, Phase);
}
