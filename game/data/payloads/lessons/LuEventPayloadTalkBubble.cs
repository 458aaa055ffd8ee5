/*
 * Appends a talk bubble and the name of the event that fired it to a pair of lists of the logic,
 * chosen by phase.
 */
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Queues a talk bubble for a phase of the turn.</summary>
public sealed class LuEventPayloadTalkBubble(LuConfigTalkBubble talkBubble, LuEventPayloadTalkBubble.Phase phase) : LuEventPayload
{
    public enum Phase { UIAction, GoalDismiss, WaitForAction, GoalAdvancementDone }

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        (List<LuConfigTalkBubble> Bubbles, List<string> Names)? queue = phase switch
        {
            Phase.UIAction => (logic.TalkBubbles_UIAction, logic.TalkBubbles_UIAction_EventNames),
            Phase.GoalDismiss => (logic.TalkBubbles_GoalDismiss, logic.TalkBubbles_GoalDismiss_EventNames),
            Phase.WaitForAction => (logic.TalkBubbles_WaitForAction, logic.TalkBubbles_WaitForAction_EventNames),
            Phase.GoalAdvancementDone => (logic.TalkBubbles_GoalAdvancementDone, logic.TalkBubbles_GoalAdvancementDone_EventNames),
            _ => null,
        };
        // Both lists grow together, so a bubble and its event name share an index. An undefined
        // phase leaves the pair null and adds to neither.
        queue?.Bubbles.Add(talkBubble);
        queue?.Names.Add(eventName);
    }
}
