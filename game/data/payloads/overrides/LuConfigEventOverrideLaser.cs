using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Changes the reel laser.</summary>
public sealed class LuConfigEventOverrideLaser : LuConfigEventPayload
{
    public readonly ZoStringBackedEnum<LuEventPayloadOverrideLaser.Mode> Mode = new(LuEventPayloadOverrideLaser.Mode.Programmatic, ZoEnumType.Sequential);
    public readonly LuConfigPointInt2d NewTarget = new(ZoValidityChecks.Optional);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadOverrideLaser(Mode, NewTarget.MakeRuntimeObject());

    public override string? DoCustomValidation() => NewTarget.IsOnBoard() ? base.DoCustomValidation() : "NewTarget must be on the board.";
}
