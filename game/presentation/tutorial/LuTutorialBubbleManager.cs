using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using AnimationState = Lumbrel.Presentation.LuTutorialBubble.AnimationState;

namespace Lumbrel.Presentation;

/// <summary>
/// Shows the talk bubbles of a level's lessons. It has two bubbles, so that one can slide in while the other slides out.
/// </summary>
public sealed class LuTutorialBubbleManager : ZoSceneView
{
    [FromTemplate] private LuTutorialBubble _firstBubble = null!, _secondBubble = null!;

    private bool _useFirstBubble;
    private bool _isExplanation;

    /// <summary>The button of the current bubble, while that is visible.</summary>
    public IZoButton? ContinueButton => Current.Object.ActiveInTree ? Current.ContinueButton : null;

    private LuTutorialBubble Current => _useFirstBubble ? _firstBubble : _secondBubble;

    /// <summary>Hides the current bubble and shows the next one, if it has a text.</summary>
    /// <param name="eventName">The level's number and the event that requested the bubble, for debugging.</param>
    public void RunTalkBubble(LuConfigTalkBubble nextBubble, string eventName)
    {
        if (Current.Object.ActiveInTree)
        {
            SlideOut(Current, nextBubble.OutTransition);
            _useFirstBubble = !_useFirstBubble;
        }
        _isExplanation = !nextBubble.Text.IsEmpty && nextBubble.AlignmentTarget == TalkBubbleTarget.Center && !nextBubble.ShowContinueButton;
        if (nextBubble.Text.IsEmpty)
            return;

        var bubble = Current;
        bubble.Object.Active = true;
        bubble.SetText(nextBubble.Text.LocalizedText ?? "");
        bubble.ContinueButton.Object.Active = nextBubble.ShowContinueButton;
        bubble.AlignTo(nextBubble);
        bubble.Object.Get<LuBubblePointer>()?.Follow(nextBubble);
        bubble.StartState(GetState(nextBubble.InTransition, isOut: false), 0f).Forget();
    }

    /// <summary>Hides a bubble that only explains something. One that points at a target waits for the player's action there.</summary>
    /// <param name="atOnce">False lets a bubble stay that is still sliding in, because nobody has read it yet.</param>
    public void HideExplanation(bool atOnce)
    {
        if (_isExplanation && (atOnce || !Current.IsAnimating))
            RunTalkBubble(new LuConfigTalkBubble(), nameof(HideExplanation));
    }

    /// <summary>Called at the start of a puzzle, so that no bubble of the previous one is left.</summary>
    public void InstantHideBubbles() => _firstBubble.Object.Active = _secondBubble.Object.Active = false;

    protected override void DoAwake()
    {
        foreach (var bubble in (ReadOnlySpan<LuTutorialBubble>)[_firstBubble, _secondBubble])
            bubble.Card?.Clicked += () => HideExplanation(atOnce: true);
    }

    protected override void OnLateUpdate()
    {
        // A press ends on what it began on.
        if (!Host.Pointer.IsDown)
            Current.Card?.Enabled = _isExplanation && !Current.IsAnimating;
    }

    private static AnimationState GetState(TalkBubbleDirection direction, bool isOut)
    {
        if (!Enum.IsDefined(direction))
            direction = TalkBubbleDirection.Bottom;
        return (AnimationState)(2 * (int)direction + (isOut ? 1 : 0));
    }

    private static void SlideOut(LuTutorialBubble bubble, TalkBubbleDirection direction)
    {
        bubble.Object.Get<LuBubblePointer>()?.Follow(null);
        bubble.Card?.Enabled = false;
        var state = GetState(direction, isOut: true);
        bool isArriving = bubble.IsAnimating && bubble.GetCurrentAnimationName() == GetState(direction, isOut: false).ToString();
        float arrivingFor = (float)bubble.CurrentAnimation.GetTime();
        var animation = bubble.StartState(state, 0f);

        // A bubble that is still sliding in turns back where it is.
        if (isArriving)
            bubble.SetActiveAnimationTime(MathF.Max(bubble.GetStateLength(state) - arrivingFor, 0f));
        ZoMasterLoopRunner.Instance.StartLoop(Hide, "Slide out and disable", immediateFirstStep: true, ZoLoopPhase.Update);

        IEnumerator<ZoYieldInstruction?> Hide()
        {
            yield return animation;
            // The bubble may have been reused for the next text meanwhile.
            if (bubble.IsAlive() && bubble.GetCurrentAnimationName() == state.ToString())
                bubble.Object.Active = false;
        }
    }
}
