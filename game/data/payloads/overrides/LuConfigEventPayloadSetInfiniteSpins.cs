using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Hides the spin count.</summary>
public sealed class LuConfigEventPayloadSetInfiniteSpins : LuConfigEventPayload
{
    public readonly ZoReadOnlyBool Infinite = new(false);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadSetInfiniteSpins(Infinite);
}
