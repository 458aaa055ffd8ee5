using System.Numerics;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Places the board.</summary>
public sealed class LuConfigEventPayloadOverrideBoardCentering : LuConfigEventPayload
{
    public readonly ZoStringBackedEnum<LuEventPayloadOverrideBoardCentering.Mode> Mode = new(LuEventPayloadOverrideBoardCentering.Mode.Programmatic, ZoEnumType.Sequential);
    public readonly ZoReadOnlyFloat OverriddenX = new(0f);
    public readonly ZoReadOnlyFloat OverriddenY = new(0f);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadOverrideBoardCentering(Mode, new Vector3(OverriddenX, OverriddenY, 0f));
}
