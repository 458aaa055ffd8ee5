/*
 * Appends its slide to the dimmer list that the logic keeps for the chosen phase; nothing is shown
 * by Run itself.
 */
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Queues a highlight slide over board and reels for a phase of the turn.</summary>
public sealed class LuEventPayloadHilight(LuConfigHilightSlide hilightSlide, LuEventPayloadHilight.Phase phase) : LuEventPayload
{
    public enum Phase { UIAction, GoalDismiss, WaitForAction, GoalAdvancementDone }

    public LuConfigHilightSlide GetSlide() => hilightSlide;

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        // Selects the list object of the logic passed in, so the payload keeps no state of its own
        // between runs.
        var queue = phase switch
        {
            Phase.UIAction => logic.DimmerSlides_UIAction,
            Phase.GoalDismiss => logic.DimmerSlides_GoalDismiss,
            Phase.WaitForAction => logic.DimmerSlides_WaitForAction,
            Phase.GoalAdvancementDone => logic.DimmerSlides_GoalAdvancementDone,
            _ => null,
        };
        // An undefined phase gave null above and is skipped without an error.
        queue?.Add(hilightSlide);
    }
}
