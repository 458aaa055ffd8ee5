using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Animates a piece at one level of damage. States without their own animation play <see cref="DefaultClip"/>.</summary>
public sealed class LuGemPieceAnimator : LuStateAnimator<LuGemPieceAnimator.AnimationState>
{
    [FromTemplate] public ZoNoopClip? DefaultClip;

    /// <summary>Throws the piece in the arc states, which last as long as the throw.</summary>
    [FromTemplate] public Lu2DPhysicsController MasterPhysicsController = null!;

    /// <summary>Moves the piece. Flying states last until the end of its slide, so start the slide first.</summary>
    [FromTemplate] public ZoSlider MasterSlider = null!;

    [FromTemplate] public Lu2DPhysicsSettings BurstArcSettings = null!, GoalArcSettings = null!, NonGoalArcSettings = null!;
    [FromTemplate] public ZoSliderSettings BurstSliderSettings = null!, GoalSliderSettings = null!, SpinsSliderSettings = null!;
    [FromTemplate] public ZoSliderSettings? EventBoostSliderSettings;

    /// <summary>The time of the blow in the clips of matched states. Pieces near the shot start that much later in the clip.</summary>
    [FromTemplate] public float BlowTime;

    /// <summary>Replaces the sound of the matched states when a burst breaks the piece, whose own sound needs room.</summary>
    [FromTemplate] public ZoAudioClip? MatchedByBurstAudio;

    /// <summary>In seconds, for hops without an animation.</summary>
    private const float ShortHop = 0.5f;

    [FromTemplate]
    public ZoPlayableAnimationData DroppingIn, DroppingFromMaker, MakingIn, MakingCleanup,
        Dropping, DroppingCleanup, DroppingDiagonalLeftCleanup, DroppingDiagonalRightCleanup, PostDropPresenting,
        IdleBoard, IdleBoardCleanup, IdleReels, SpinningUp, SpunAway, Presenting, Created,
        FullyMatched, FullyMatchedInLock, Damaged, Covered, CoveringLock, HitByBurst, Revealed, RevealedByDamage, Stunned, Destroyed, DestroyedByLava,
        ShowingPotentialMatchCleanup, BeingHintedForMatch, BeingHintedForMatchIdle, BeingHintedForMatchCleanup,
        HitBySuperwild, HitBySuperwildCleanup,
        SelectSuperwildColor, SelectSuperwildColorCleanup, SuperwildColorSelected,
        Generating, GeneratingCleanup, MadeByBoost, MadeByBoostCleanup,
        ActingBetweenTurns, GettingReady, Ready, ReturningToReady, ReturningToIdleBoard,
        PresentGoal, IdleGoal, GoalProgress, GoalComplete,
        ArcingToGoal, FlyingToGoal, FlyingToGoalCleanup, FlyingToNonGoal, FlyingToNonGoalCleanup, ArcingToBurst, FlyingToBurst, FlyingToBurstCleanup,
        FlyingFromSpins, FlyingFromEventBoosts, FlyingFromEventBoostsCleanup, HarvestedToGoal;

    // These end with the start of another state, and no code waits for them.
    [FromTemplate, MayLoop] public ZoPlayableAnimationData MakingIdle, ShowingPotentialMatch, SelectSuperwildColorIdle, ShootingTendrils;

    [FromTemplate]
    public ZoAudioClip? DroppingInAudio, DroppingFromMakerAudio, MakingInAudio, MakingIdleAudio, MakingCleanupAudio,
        DroppingAudio, DroppingCleanupAudio, DroppingDiagonalLeftCleanupAudio, DroppingDiagonalRightCleanupAudio, PostDropPresentingAudio,
        IdleBoardAudio, IdleBoardCleanupAudio, IdleReelsAudio, SpinningUpAudio, SpunAwayAudio, PresentingAudio, CreatedAudio,
        FullyMatchedAudio, FullyMatchedInLockAudio, DamagedAudio, CoveredAudio, CoveringLockAudio, HitByBurstAudio, RevealedAudio, RevealedByDamageAudio,
        StunnedAudio, DestroyedAudio, DestroyedByLavaAudio,
        ShowingPotentialMatchAudio, ShowingPotentialMatchAudioCleanup, BeingHintedForMatchAudio, BeingHintedForMatchIdleAudio, BeingHintedForMatchCleanupAudio,
        HitBySuperwildAudio, HitBySuperwildCleanupAudio, ShootingTendrilsAudio,
        SelectSuperwildColorAudio, SelectSuperwildColorIdleAudio, SelectSuperwildColorCleanupAudio, SuperwildColorSelectedAudio,
        GeneratingAudio, GeneratingCleanupAudio, MadeByBoostAudio, MadeByBoostCleanupAudio,
        ActingBetweenTurnsAudio, GettingReadyAudio, ReadyAudio, ReturningToReadyAudio, ReturningToIdleBoardAudio,
        PresentGoalAudio, IdleGoalAudio, GoalProgressAudio, GoalCompleteAudio,
        ArcingToGoalAudio, FlyingToGoalAudio, FlyingToGoalCleanupAudio, FlyingToNonGoalAudio, FlyingToNonGoalCleanupAudio, ArcingToBurstAudio,
        FlyingToBurstAudio, FlyingToBurstCleanupAudio, FlyingFromSpinsAudio, FlyingFromEventBoostsAudio, FlyingFromEventBoostsCleanupAudio,
        HarvestedToGoalAudio;

    public enum AnimationState
    {
        DroppingIn, DroppingFromMaker, MakingIn, MakingIdle, MakingCleanup, Dropping, DroppingCleanup,
        [LuState(Name = "DroppinDiagonalLeftCleanup")] DroppingDiagonalLeftCleanup,
        DroppingDiagonalRightCleanup, IdleBoard, IdleBoardCleanup, IdleReels, SpinningUp, SpunAway,
        FullyMatched, FullyMatchedInLock, Damaged, Covered, CoveringLock, HitByBurst, Revealed, RevealedByDamage, ShowingPotentialMatch,
        [LuState(Audio = nameof(ShowingPotentialMatchAudioCleanup))] ShowingPotentialMatchCleanup,
        Presenting, HitBySuperwild, HitBySuperwildCleanup, SelectSuperwildColor,
        [LuState(Name = "SelectSuperwildIdleColor")] SelectSuperwildColorIdle,
        SelectSuperwildColorCleanup, SuperwildColorSelected, Generating, GeneratingCleanup,
        ActingBetweenTurns, GettingReady, Ready, ReturningToReady, ReturningToIdleBoard, Destroyed, DestroyedByLava, Created,
        PresentGoal, IdleGoal, GoalProgress, GoalComplete,
        ArcingToGoal, FlyingToGoal, FlyingToGoalCleanup, FlyingToNonGoal, FlyingToNonGoalCleanup, ArcingToBurst, FlyingToBurst, FlyingToBurstCleanup,
        FlyingFromSpins, FlyingFromEventBoosts, FlyingFromEventBoostsCleanup,
        BeingHintedForMatch, BeingHintedForMatchIdle, BeingHintedForMatchCleanup, ShootingTendrils, MadeByBoost, MadeByBoostCleanup, Stunned, PostDropPresenting,

        /// <summary>Flies to the goal from the burst that the piece helped to create.</summary>
        HarvestedToGoal,
    }

    public override ZoYieldInstruction StartState(AnimationState stateToStart, float startDelay)
    {
        var wait = base.StartState(stateToStart, startDelay);
        if (GetArc(stateToStart) is not null)
            MasterPhysicsController.RunPhysics();
        return wait;
    }

    /// <summary>
    /// Starts a matched state so that the blow comes after an additional delay, which is limited to <see cref="BlowTime"/>.
    /// </summary>
    public void StartMatched(AnimationState state, float startDelay, float blowDelay)
    {
        StateToAnimation(state, out var animation, out var sound);
        if (HasState(AnimationState.HitByBurst))
            sound = MatchedByBurstAudio ?? sound;
        blowDelay = MathF.Min(blowDelay, BlowTime);
        sound.Play(startDelay + blowDelay);
        StartAnimation(animation, startDelay, setFirstFrameImmediately: startDelay <= 0f).Forget();
        if (BlowTime > blowDelay)
            SetActiveAnimationTime(BlowTime - blowDelay);
    }

    /// <summary>Moves the piece from its place to another one in the world.</summary>
    /// <param name="duration">In seconds. 0 if the hop has no animation.</param>
    public void Hop(Vector3 from, Vector3 to, float duration)
    {
        MasterSlider.EaseIn = MasterSlider.EaseOut = true;
        MasterSlider.SlideSpeed = Vector3.Distance(from, to) / (duration > 0f ? duration : ShortHop);
        MasterSlider.SlideTo(to.X, to.Y);
    }

    /// <summary>Sets the speed of a state until the state is next started with a speed of its own.</summary>
    public void AccelerateState(AnimationState state, float speed)
    {
        if (StateToAnimation(state, out var animation, out _))
            animation.SetSpeed(speed);
    }

    /// <summary>Whether the state has no animation, so that there is nothing to wait for.</summary>
    public bool IsEmpty(AnimationState state) =>
        StateToAnimation(state, out var animation, out _) && animation.AnimationPeer is ZoNoopClip { Duration: <= 0.0 };

    /// <summary>Called by clips, for example when the piece is hit ("Hit") or breaks ("End").</summary>
    private void Throw(string moment) => Object.GetAbove<LuGemPieceView>()?.Throw(moment);

    protected override bool RegistersOnWake(AnimationState state) => false;

    protected override ZoPlayableAnimation AddState(string name, ZoPlayableAnimationData data, string caption) =>
        this.AddOrNothing(name, data.HasAnimation() ? data : new ZoPlayableAnimationData(DefaultClip, null), caption);

    protected override void OnStateWanted(AnimationState state, ZoPlayableAnimation animation)
    {
        if (GetArc(state) is { } arc)
        {
            MasterPhysicsController.ApplySettings(arc);
            if (arc.Duration > 0f)
                animation.FitTo(arc.Duration);
        }
        else if (state is AnimationState.FlyingToGoal or AnimationState.HarvestedToGoal or AnimationState.FlyingToBurst or AnimationState.FlyingFromSpins or AnimationState.FlyingFromEventBoosts)
        {
            animation.FitTo(MasterSlider.GetRemainingSlideTime());
        }
    }

    private Lu2DPhysicsSettings? GetArc(AnimationState state) => state switch
    {
        AnimationState.ArcingToGoal => GoalArcSettings,
        AnimationState.FlyingToNonGoal => NonGoalArcSettings,
        AnimationState.ArcingToBurst => BurstArcSettings,
        _ => null,
    };
}
