/*
 * Describes one animation entry with its scene, phase and trick display, and hands it to
 * LuEventPayloadRunAnimation as plain values.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Runs a numbered animation.</summary>
public sealed class LuConfigEventPayloadRunAnimation : LuConfigEventPayload
{
    /// <summary>
    /// The validator accepts 0 and above.
    /// </summary>
    public readonly ZoReadonlyInt Index = new(0, new ZoValidator(0, int.MaxValue));
    public readonly ZoStringBackedEnum<LuEventPayloadRunAnimation.Scene> Scene = new(LuEventPayloadRunAnimation.Scene.PuzzleHud, ZoEnumType.Sequential);
    public readonly ZoStringBackedEnum<LuEventPayloadRunAnimation.Phase> Phase = new(LuEventPayloadRunAnimation.Phase.WaitForAction, ZoEnumType.Sequential);
    public readonly ZoReadOnlyBool WaitForPrevious = new(false);
    public readonly ZoStringBackedEnum<LuEventPayloadRunAnimation.TrickType> UpdateTrickType = new(LuEventPayloadRunAnimation.TrickType.None, ZoEnumType.Sequential);
    /// <summary>
    /// Becomes deltaFromRealTricks in the runtime payload.
    /// </summary>
    public readonly ZoReadonlyInt DeltaForDisplay = new(0);

    /// <summary>
    /// The runtime constructor takes the phase before the index, unlike the order of the fields
    /// here.
    /// </summary>
    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadRunAnimation(Phase, Index, Scene, WaitForPrevious, UpdateTrickType, DeltaForDisplay);
}
