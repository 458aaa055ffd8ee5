/*
 * Holds a mode, Programmatic by default, and a gem piece that may be left out, and passes both to
 * LuEventPayloadOverrideBurst.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Chooses the next burst.</summary>
public sealed class LuConfigEventOverrideBurst : LuConfigEventPayload
{
    public readonly ZoStringBackedEnum<LuEventPayloadOverrideBurst.Mode> Mode = new(LuEventPayloadOverrideBurst.Mode.Programmatic, ZoEnumType.Sequential);
    public readonly LuConfigGemPiece NewBurst = new(ZoValidityChecks.Optional);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadOverrideBurst(Mode, NewBurst);
}
