using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Changes the hint.</summary>
public sealed class LuConfigEventPayloadOverrideHint : LuConfigEventPayload
{
    public readonly ZoStringBackedEnum<LuEventPayloadOverrideHint.TimeMode> TimeMode = new(LuEventPayloadOverrideHint.TimeMode.Programmatic, ZoEnumType.Sequential);
    public readonly ZoReadOnlyFloat OverriddenTime = new(7f, ZoValidityChecks.Positive);
    public readonly ZoStringBackedEnum<LuEventPayloadOverrideHint.PositionMode> PositionMode = new(LuEventPayloadOverrideHint.PositionMode.Programmatic, ZoEnumType.Sequential);
    public readonly LuConfigPointInt2d OverriddenPosition = new(ZoValidityChecks.Optional);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadOverrideHint(TimeMode, PositionMode, OverriddenTime, OverriddenPosition.MakeRuntimeObject());

    public override string? DoCustomValidation()
        => OverriddenPosition.IsOnBoard() ? base.DoCustomValidation() : "OverriddenPosition must be on the board.";
}
