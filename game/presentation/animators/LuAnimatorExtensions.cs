using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Presentation;

internal static class LuAnimatorExtensions
{
    /// <summary>Represents "plays nothing".</summary>
    private static readonly ZoNoopClip _nothing = new() { Name = "Nothing" };

    /// <summary>Registers an animation from content. A missing one plays nothing and ends at once.</summary>
    public static ZoPlayableAnimation AddOrNothing(this ZoPlayableAnimator animator, string name, ZoPlayableAnimationData data, string caption)
    {
        ZoAssert.AssertIsTrue(data.HasAnimation(), "Empty '{0}' field in inspector", caption, context: animator);
        return data.HasAnimation() ? animator.AddAnimation(name, data) : animator.AddAnimation(name, _nothing, ZoPlayableAnimationData.Empty);
    }

    /// <summary>
    /// Changes the speed of an animation to give it this duration. Without a time, or without a length of its own, it plays
    /// unchanged.
    /// </summary>
    public static void FitTo(this ZoPlayableAnimation animation, float seconds)
    {
        float length = (float)animation.BaseDuration;
        animation.SetSpeed(seconds > 0f && length > 0f && float.IsFinite(length) ? length / seconds : 1.0);
    }

    /// <summary>Sets the duration of a fade. Without a time it ends at once.</summary>
    public static void SetFadeDuration(this ZoPlayableAnimation fade, float seconds) =>
        fade.SetSpeed(seconds > 0f ? (float)fade.BaseDuration / seconds : float.MaxValue);
}
