using System.Numerics;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A text panel that slides in beside its target.</summary>
public sealed class LuTutorialBubble : LuStateAnimator<LuTutorialBubble.AnimationState>
{
    [FromTemplate] public RichLabel MainText = null!;
    [FromTemplate] public ZoInvisibleButton ContinueButton = null!;

    /// <summary>While the bubble explains something, the card takes presses instead of the squares that it hides.</summary>
    [FromTemplate] public Button? Card;

    /// <summary>The part that is moved to align the bubble.</summary>
    [FromTemplate] public Rectangle BubbleRect = null!;

    /// <summary>The area in which the bubble stays.</summary>
    [FromTemplate] public Rectangle ScreenRect = null!;

    [FromTemplate] public ZoSliderSettings? SpinsSliderSettings;

    [FromTemplate]
    public ZoPlayableAnimationData TopInTransition, TopOutTransition, BottomInTransition, BottomOutTransition,
        LeftInTransition, LeftOutTransition, RightInTransition, RightOutTransition, ReplaceInTransition, ReplaceOutTransition;

    [FromTemplate]
    public ZoAudioClip? TopInTransitionAudio, TopOutTransitionAudio, BottomInTransitionAudio, BottomOutTransitionAudio,
        LeftInTransitionAudio, LeftOutTransitionAudio, RightInTransitionAudio, RightOutTransitionAudio, ReplaceInTransitionAudio, ReplaceOutTransitionAudio;

    /// <summary>An entry and an exit for each direction, in the order of the directions.</summary>
    public enum AnimationState
    {
        [LuState(Animation = nameof(TopInTransition))] TopIn,
        [LuState(Animation = nameof(TopOutTransition))] TopOut,
        [LuState(Animation = nameof(BottomInTransition))] BottomIn,
        [LuState(Animation = nameof(BottomOutTransition))] BottomOut,
        [LuState(Animation = nameof(LeftInTransition))] LeftIn,
        [LuState(Animation = nameof(LeftOutTransition))] LeftOut,
        [LuState(Animation = nameof(RightInTransition))] RightIn,
        [LuState(Animation = nameof(RightOutTransition))] RightOut,
        [LuState(Animation = nameof(ReplaceInTransition))] ReplaceIn,
        [LuState(Animation = nameof(ReplaceOutTransition))] ReplaceOut,
    }

    /// <summary>The point of the bubble that is placed on its target.</summary>
    public enum AlignmentOrigin { Center, MidTop, MidBottom }

    /// <summary>The slider of the bubble's object.</summary>
    public ZoSlider MasterSlider { get; private set; } = null!;

    public void SetText(string text) => MainText.Text = text;

    /// <summary>The place of a lesson's target in the world.</summary>
    public Vector3 FindTarget(LuConfigTalkBubble lesson) =>
        ZoGlobals.Instance.Get<LuPuzzleController>().GetPositionOfScreenElement(lesson.AlignmentTarget, lesson.AlignmentGridSquare.MakeRuntimeObject());

    /// <summary>The place in the world at which a hand taps a lesson's target.</summary>
    public Vector3 FindTap(LuConfigTalkBubble lesson) =>
        ZoGlobals.Instance.Get<LuPuzzleController>().GetTapPosition(lesson.AlignmentTarget, lesson.AlignmentGridSquare.MakeRuntimeObject());

    public void AlignTo(LuConfigTalkBubble lesson) => AlignTo(FindTarget(lesson) + new Vector3(lesson.XOffset, lesson.YOffset, 0f), lesson.AlignmentAnchor);

    /// <summary>Moves the bubble up or down to a position in the world, as far as the screen allows. It never moves sideways.</summary>
    public void AlignTo(Vector3 target, AlignmentOrigin anchorPoint)
    {
        Span<Vector3> bubble = stackalloc Vector3[4], screen = stackalloc Vector3[4];
        BubbleRect.GetCorners(bubble);
        var (lowerLeft, upperLeft, upperRight, lowerRight) = (bubble[0], bubble[1], bubble[2], bubble[3]);
        var anchor = anchorPoint switch
        {
            AlignmentOrigin.MidBottom => (lowerLeft + lowerRight) / 2f,
            AlignmentOrigin.MidTop => (upperLeft + upperRight) / 2f,
            AlignmentOrigin.Center => (upperLeft + lowerRight) / 2f,
            _ => Vector3.Zero,
        };
        BubbleRect.Position += (target - anchor) with { X = 0f };

        BubbleRect.GetCorners(bubble);
        ScreenRect.GetCorners(screen);
        float above = bubble[1].Y - screen[1].Y, below = screen[0].Y - bubble[0].Y;
        if (above > 0f)
            BubbleRect.Position -= above * Vector3.UnitY;
        else if (below > 0f)
            BubbleRect.Position += below * Vector3.UnitY;
    }

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNull(MainText, "Main text must be linked.", context: this);
        ZoAssert.AssertIsNotNull(ContinueButton, "Continue button must be linked.", context: this);
        ZoAssert.AssertIsNotNull(BubbleRect, "Bubble Rect must be linked.", context: this);
    }

    protected override void DoAwake()
    {
        base.DoAwake();
        MasterSlider = Object.Get<ZoSlider>() ?? Object.Add<ZoSlider>();
    }
}
