using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using AnimationState = Lumbrel.Presentation.LuTutorialBubble.AnimationState;

namespace Lumbrel.Presentation;

/// <summary>Shows the talk bubbles of a level's lessons. Of its two bubbles one slides in while the other slides out.</summary>
public sealed class LuTutorialBubbleManager : ZoSceneView
{
    [FromTemplate] private LuTutorialBubble _firstBubble = null!, _secondBubble = null!;

    private bool _useFirstBubble;

    /// <summary>The one on the present bubble, while that shows.</summary>
    public IZoButton? ContinueButton => Current.Object.ActiveInTree ? Current.ContinueButton : null;

    private LuTutorialBubble Current => _useFirstBubble ? _firstBubble : _secondBubble;

    /// <summary>Sends the present bubble away and shows the next one, if it has a text.</summary>
    /// <param name="eventName">For people: the level's number and the event that asked for it.</param>
    public void RunTalkBubble(LuConfigTalkBubble nextBubble, string eventName)
    {
        if (Current.Object.ActiveInTree)
        {
            SlideOut(Current, GetState(nextBubble.OutTransition, isOut: true));
            _useFirstBubble = !_useFirstBubble;
        }
        if (nextBubble.Text.IsEmpty)
            return;

        var bubble = Current;
        bubble.Object.Active = true;
        bubble.SetText(nextBubble.Text.LocalizedText ?? "");
        bubble.ContinueButton.Object.Active = nextBubble.ShowContinueButton;
        bubble.AlignTo(nextBubble);
        bubble.Object.Get<LuBubblePointer>()?.Follow(nextBubble);
        bubble.StartState(GetState(nextBubble.InTransition, isOut: false), 0f).Dispose();
    }

    /// <summary>At the start of a puzzle nothing is left of the last one's lessons.</summary>
    public void InstantHideBubbles() => _firstBubble.Object.Active = _secondBubble.Object.Active = false;

    protected override void DoAwake() { }

    private static AnimationState GetState(TalkBubbleDirection direction, bool isOut)
    {
        if (!Enum.IsDefined(direction))
            direction = TalkBubbleDirection.Bottom;
        return (AnimationState)(2 * (int)direction + (isOut ? 1 : 0));
    }

    private static void SlideOut(LuTutorialBubble bubble, AnimationState state)
    {
        bubble.Object.Get<LuBubblePointer>()?.Follow(null);
        var animation = bubble.StartState(state, 0f);
        ZoMasterLoopRunner.Instance.StartLoop(Hide, "Slide out and disable", immediateFirstStep: true, ZoLoopPhase.Update);

        IEnumerator<ZoYieldInstruction?> Hide()
        {
            yield return animation;
            // It may have been called back for the next text meanwhile.
            if (bubble.IsAlive() && bubble.GetCurrentAnimationName() == state.ToString())
                bubble.Object.Active = false;
        }
    }
}
