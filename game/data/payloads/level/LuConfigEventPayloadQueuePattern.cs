/*
 * Describes where, when and how a pattern of the level is applied, and builds the runtime payload
 * from it. The validation returns the first problem it meets: timing and shift limits come first,
 * as they need only this record, then the name, then the checks that need the level and the
 * pattern itself.
 */
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>Queues a pattern of the level for a phase.</summary>
public sealed class LuConfigEventPayloadQueuePattern : LuConfigEventPayload
{
    [KeySet(typeof(LuConfigLevel), nameof(LuConfigLevel.PatternTable))]
    public readonly ZoReadOnlyString PatternName = new();
    public readonly ZoStringBackedEnum<LuEventPayloadQueuePattern.Phase> Phase = new(LuEventPayloadQueuePattern.Phase.LevelStart, ZoEnumType.Sequential);
    public readonly ZoReadonlyInt OffsetX = new(0);
    public readonly ZoReadonlyInt OffsetY = new(0);
    public readonly ZoReadonlyInt ScreenShiftX = new(0);
    public readonly ZoReadonlyInt ScreenShiftY = new(0);
    public readonly ZoStringBackedEnum<LuEventPayloadQueuePattern.TargetBoardType> TargetBoard = new(LuEventPayloadQueuePattern.TargetBoardType.MainBoard, ZoEnumType.Sequential);
    public readonly ZoReadOnlyFloat TransitionTime = new(0f);
    public readonly ZoReadOnlyBool EaseIn = new(false);
    public readonly ZoReadOnlyBool EaseOut = new(false);

    /// <summary>
    /// Each X and Y pair is joined into one point; PatternName must be set by now.
    /// </summary>
    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadQueuePattern(
        PatternName.ValueNotNull,
        Phase,
        new ZoPointInt2d(OffsetX, OffsetY),
        new ZoPointInt2d(ScreenShiftX, ScreenShiftY),
        TargetBoard,
        TransitionTime,
        EaseIn,
        EaseOut);

    public override string? DoCustomValidation()
    {
        // The two timed phases have opposite rules: 0.5 passes for WaitForAction and fails for
        // BeforePieceDrop, while 0 does the reverse. LevelStart has no rule for the time here.
        if (Phase.Value == LuEventPayloadQueuePattern.Phase.WaitForAction && TransitionTime.Value <= 0f)
            return "Transition time must be >0 in wait for action phase to provide time to animate.";
        if (Phase.Value == LuEventPayloadQueuePattern.Phase.BeforePieceDrop && TransitionTime.Value != 0f)
            return "Transition time must be == 0 in before piece drop phase; animations are forbidden in this phase.";
        // Only -1, 0 and 1 pass, so the board shifts by at most one step per axis. OffsetX and
        // OffsetY have no such limit here.
        if (ScreenShiftX.Value is < -1 or > 1)
            return "ScreenShiftX must be in the range between -1 and 1";
        if (ScreenShiftY.Value is < -1 or > 1)
            return "ScreenShiftY must be in the range between -1 and 1";
        if (string.IsNullOrEmpty(PatternName.Value))
            return "Event payload queue pattern has empty pattern name";
        if (LuConfigLevel.FindLevelOf(this) is not { } level)
            return LuConfigLevel.NoLevelMessage;
        if (level.PatternTable.GetValue(PatternName.ValueNotNull, null) is not { } pattern)
            return "Event payload queue pattern refers to non-existent pattern: " + PatternName.Value;
        // This needs the pattern found above, since the filter belongs to the pattern and not to
        // this payload.
        return Phase.Value == LuEventPayloadQueuePattern.Phase.BeforePieceDrop && !pattern.HasJustMadeFilter()
            ? "Before piece drop pattern applications must have a filter that checks for the JustMade tag."
            : base.DoCustomValidation();
    }
}
