using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using static Lumbrel.Presentation.LuGemPieceAnimator;

namespace Lumbrel.Presentation;

/// <summary>Plays states on all visible levels of damage, or only on the topmost one.</summary>
public sealed partial class LuGemPieceView
{
    public int GetNumberOfAnimators() => _animators.Length;

    public LuGemPieceAnimator GetAnimator(int hit) => _animators[Correct(hit)];

    /// <summary>Starts a state on all visible levels. The returned instruction is done when all of them are.</summary>
    public ZoYieldInstruction StartStateForAllAnimators(AnimationState state, float delay)
    {
        var all = ZoYield.ContinueImmediately;
        foreach (var animator in _animators)
        {
            if (animator.Object.Active)
                all += animator.StartState(state, delay);
        }
        return all;
    }

    public void QueueStateForAllAnimators(AnimationState state)
    {
        foreach (var animator in _animators)
        {
            if (animator.Object.Active)
                animator.QueueState(state);
        }
    }

    public ZoYieldInstruction StartStateForTopmostAnimator(AnimationState state, LuGemPiece piece, float delay) => ShowTopmost(piece).StartState(state, delay);

    /// <summary>Starts a matched state on the topmost level, see <see cref="LuGemPieceAnimator.StartMatched"/>.</summary>
    public void StartMatched(AnimationState state, LuGemPiece piece, float delay, float blowDelay) => ShowTopmost(piece).StartMatched(state, delay, blowDelay);

    public void QueueStateForTopmostAnimator(AnimationState state, LuGemPiece piece) => ShowTopmost(piece).QueueState(state);

    public bool IsTopmostAnimatorFinished(LuGemPiece piece) => !GetAnimator(piece.ExtraHits).IsAnimating;

    public bool AreAllAnimatorsFinished()
    {
        foreach (var animator in _animators)
        {
            if (animator.Object.Active && animator.IsAnimating)
                return false;
        }
        return true;
    }

    /// <summary>Whether a visible level plays the state or has it in its queue.</summary>
    public bool HasStateInHit(AnimationState state, int hit) => GetAnimator(hit) is { Object.Active: true } animator && animator.HasState(state);

    public bool HasStateInAnyAnimator(AnimationState state)
    {
        foreach (var animator in _animators)
        {
            if (animator.Object.Active && animator.HasState(state))
                return true;
        }
        return false;
    }

    public float GetStateDuration(AnimationState state) => _animators[0].GetStateLength(state);

    public void AccelerateStateForAllAnimators(AnimationState state, float factor)
    {
        foreach (var animator in _animators)
        {
            if (animator.Object.Active)
                animator.AccelerateState(state, factor);
        }
    }

    public float GetLongestBurstArcDuration() => GetLongestArc(static animator => animator.BurstArcSettings);

    public float GetLongestGoalArcDuration() => GetLongestArc(static animator => animator.GoalArcSettings);

    public float GetLongestNongoalArcDuration() => GetLongestArc(static animator => animator.NonGoalArcSettings);

    public void SkipAllAnimations()
    {
        foreach (var animator in _animators)
        {
            if (animator.Object.Active && animator.IsAnimating)
                animator.StopActiveAnimation(setToEnd: true);
        }
    }

    /// <summary>Moves all visible levels to a destination, with a factor for the speed.</summary>
    public void SlideAllAnimators(Vector3 slideDestination, SlideSettings slideSettings, float slideSpeedBonus)
    {
        foreach (var animator in _animators)
        {
            if (!animator.Object.Active)
                continue;
            var settings = slideSettings switch
            {
                SlideSettings.Burst => animator.BurstSliderSettings,
                SlideSettings.Goal => animator.GoalSliderSettings,
                SlideSettings.Spins => animator.SpinsSliderSettings,
                SlideSettings.Event => animator.EventBoostSliderSettings,
            };
            if (settings is not null)
                animator.MasterSlider.ApplySettings(settings);
            animator.MasterSlider.SlideSpeed *= slideSpeedBonus;
            animator.MasterSlider.SlideTo(slideDestination.X, slideDestination.Y);
        }
    }

    private LuGemPieceAnimator ShowTopmost(LuGemPiece piece)
    {
        var animator = GetAnimator(piece.ExtraHits);
        animator.Object.Active = true;
        return animator;
    }

    private float GetLongestArc(Func<LuGemPieceAnimator, Lu2DPhysicsSettings> getSettings)
    {
        float longest = 0f;
        foreach (var animator in _animators)
        {
            if (animator.Object.Active)
                longest = MathF.Max(longest, getSettings(animator).Duration);
        }
        return longest;
    }
}
