/*
 * Pairs a payload record with the id of its kind. The two static tables hand the base class types
 * and ids that match by position. Construction and reset both go through HoldQueueGoal, so a union
 * that has read no data still carries a queue-goal payload, whose goal name is empty.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>One payload of an event: its kind and its record. Without data it queues an empty goal.</summary>
public sealed class LuConfigEventPayloadUnion : ZoUnion<LuConfigEventPayload>
{
    /// <summary>
    /// Zero-based position of the queue goal in both tables. It must be adjusted if an entry is
    /// inserted before it.
    /// </summary>
    private const int QueueGoalIndex = 2;

    private static readonly Type[] _types =
    [
        typeof(LuConfigEventPayloadGemMix),
        typeof(LuConfigEventPayloadEvent),
        typeof(LuConfigEventPayloadQueueGoal),
        typeof(LuConfigEventPayloadQueuePattern),
        typeof(LuConfigEventPayloadTalkBubble),
        typeof(LuConfigEventPayloadHilight),
        typeof(LuConfigEventPayloadEnableUI),
        typeof(LuConfigEventOverrideReels),
        typeof(LuConfigEventPayloadSetVariable),
        typeof(LuConfigEventOverrideBurst),
        typeof(LuConfigEventOverrideLaser),
        typeof(LuConfigEventPayloadOverrideHint),
        typeof(LuConfigEventPayloadOverrideMatchSize),
        typeof(LuConfigEventPayloadRunAnimation),
        typeof(LuConfigEventPayloadSetInfiniteSpins),
        typeof(LuConfigEventPayloadSetInfiniteTricks),
        typeof(LuConfigEventPayloadOverrideShootSpeed),
        typeof(LuConfigEventPayloadGrantTricks),
        typeof(LuConfigEventPayloadOverrideBoardCentering),
        typeof(LuConfigEventPayloadDelayBoosts),
        typeof(LuConfigEventPayloadApplyBoosts),
        typeof(LuConfigEventPayloadSendCustomAnalytics),
    ];

    /// <summary>
    /// Runs parallel to _types: position 9, for example, pairs "OverrideBurst" with
    /// LuConfigEventOverrideBurst. Insert or move entries in both tables together.
    /// </summary>
    private static readonly string[] _ids =
    [
        "GemMix", "Event", "QueueGoal", "QueuePattern", "TalkBubble", "Hilight",
        "EnableUI", "OverrideReels", "SetVariable", "OverrideBurst", "OverrideLaser", "OverrideHint",
        "OverrideMatchSize", "RunAnimation", "SetInfiniteSpins", "SetInfiniteTricks", "OverrideShootSpeed", "GrantTricks",
        "OverrideBoardCentering", "DelayBoosts", "ApplyBoosts", "SendCustomAnalytics",
    ];

    public LuConfigEventPayloadUnion() : base(_types, _ids, ZoValidityChecks.NotEmpty) => HoldQueueGoal(ZoValueSource.CodeDefault);

    public override void SetToDefault(ZoValueSource source)
    {
        // The base reset comes first, so that the queue goal replaces whatever it leaves behind.
        base.SetToDefault(source);
        HoldQueueGoal(source);
        SetSource(source);
    }

    private void HoldQueueGoal(ZoValueSource source)
    {
        // Id and record are set as a pair, so that they describe the same kind.
        ValueTypeId.SetValueInternal(PossibleTypesIds[QueueGoalIndex], source);
        SetValueInternal(new LuConfigEventPayloadQueueGoal(), source);
    }
}
