using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Animates a gem group as a whole: its flights between squares, reels and goals, and its fades.</summary>
public sealed class LuGemGroupAnimator : LuStateAnimator<LuGemGroupAnimator.AnimationState>
{
    [FromTemplate] public LuGemGroupView GroupView = null!;

    /// <summary>Moves the group. Some states last until the end of its slide, so start the slide first.</summary>
    [FromTemplate] public ZoSlider MasterSlider = null!;

    [FromTemplate]
    public ZoPlayableAnimationData IdleBoard, IdleBoardCleanup, IdleReels, SpinningUp, Presenting,
        Dropping, DroppingDiagonalLeftCleanup, DroppingDiagonalRightCleanup, DroppingCleanup,
        FlyingToBoard, FlyingToBoardCleanup, FalseMovingUp, FalseMovingImpact, FalseMovingDown, FalseMovingDownCleanup,
        PresentGoal, IdleGoal, GoalProgress, GoalComplete,
        BeingShifted, BeingShiftedCleanup, BadShift, BadShiftCleanup, DisplacedByShifter, DisplacedByShifterCleanup,
        FadingIn, FadingOut, FadingInReels, FadingOutReels, HitBySuperwild, HitBySuperwildCleanup;

    [FromTemplate]
    public ZoAudioClip? IdleBoardAudio, IdleBoardCleanupAudio, IdleReelsAudio, SpinningUpAudio, PresentingAudio,
        DroppingAudio, DroppingDiagonalLeftCleanupAudio, DroppingDiagonalRightCleanupAudio, DroppingCleanupAudio,
        FlyingToBoardAudio, FlyingToBoardCleanupAudio, FalseMovingUpAudio, FalseMovingImpactAudio, FalseMovingDownAudio, FalseMovingDownCleanupAudio,
        PresentGoalAudio, IdleGoalAudio, GoalProgressAudio, GoalCompleteAudio,
        BeingShiftedAudio, BeingShiftedCleanupAudio, BadShiftAudio, BadShiftCleanupAudio, DisplacedByShifterAudio, DisplacedByShifterCleanupAudio,
        FadingInAudio, FadingOutAudio, FadingInReelsAudio, FadingOutReelsAudio, HitBySuperwildAudio, HitBySuperwildCleanupAudio;

    public enum AnimationState
    {
        IdleBoard, IdleBoardCleanup, IdleReels, SpinningUp, Presenting,
        Dropping, DroppingDiagonalLeftCleanup, DroppingDiagonalRightCleanup, DroppingCleanup,
        FlyingToBoard, FlyingToBoardCleanup, FalseMovingUp, FalseMovingImpact, FalseMovingDown, FalseMovingDownCleanup,
        PresentGoal, IdleGoal, GoalProgress, GoalComplete,
        BeingShifted, BeingShiftedCleanup, BadShift, BadShiftCleanup, DisplacedByShifter, DisplacedByShifterCleanup,
        FadingIn, FadingOut, FadingInReels, FadingOutReels, HitBySuperwild, HitBySuperwildCleanup,
    }

    public override ZoYieldInstruction StartState(AnimationState stateToStart, float startDelay)
    {
        var wait = base.StartState(stateToStart, startDelay);
        // This has to come last, because a replaced fade may have stopped the fader.
        if (IsFade(stateToStart))
            GroupView.SpriteFader.StartMainLoop();
        return wait;
    }

    public override void QueueState(AnimationState stateToStart)
    {
        base.QueueState(stateToStart);
        if (stateToStart is AnimationState.FadingIn or AnimationState.FadingOut)
            GroupView.SpriteFader.StartMainLoop();
    }

    /// <summary>Sets the duration of all fades from now on. For 0 they end at once.</summary>
    public void SetFadeDuration(float duration)
    {
        for (var fade = AnimationState.FadingIn; fade <= AnimationState.FadingOutReels; fade++)
            GetAnimation(fade).SetFadeDuration(duration);
    }

    protected override bool RegistersOnWake(AnimationState state) => IsFade(state);

    protected override bool SetsFirstFrameAtOnce(float startDelay) => true;

    /// <summary>Every state of a group needs an animation, so a missing one is an error.</summary>
    protected override ZoPlayableAnimation AddState(string name, ZoPlayableAnimationData data, string caption) => AddAnimation(name, data);

    protected override void OnStateWanted(AnimationState state, ZoPlayableAnimation animation)
    {
        if (state is AnimationState.Dropping or AnimationState.FlyingToBoard or AnimationState.FalseMovingUp or AnimationState.FalseMovingDown
            or AnimationState.BadShift or AnimationState.DisplacedByShifter)
            animation.FitTo(MasterSlider.GetRemainingSlideTime());
    }

    protected override void OnAnimationStopped(ZoPlayableAnimation anim, bool interrupted)
    {
        bool endsFading = (anim == GetAnimation(AnimationState.FadingIn) || anim == GetAnimation(AnimationState.FadingOut)) && !IsFadeQueued();
        base.OnAnimationStopped(anim, interrupted);
        if (endsFading)
            GroupView.SpriteFader.StopMainLoop();
    }

    private static bool IsFade(AnimationState state) => state is >= AnimationState.FadingIn and <= AnimationState.FadingOutReels;

    private bool IsFadeQueued()
    {
        for (var fade = AnimationState.FadingIn; fade <= AnimationState.FadingOutReels; fade++)
        {
            if (HasQueuedAnimation(GetAnimation(fade)))
                return true;
        }
        return false;
    }
}
