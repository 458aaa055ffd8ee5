using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Moves a piece with all its levels of damage while the board gets a new page. The levels' own animators move what is below it,
/// so both can play at the same time.
/// </summary>
public sealed class LuGemPiecePageAnimator : LuStateAnimator<LuGemPiecePageAnimator.AnimationState>
{
    [FromTemplate] public ZoPlayableAnimationData SettingUp, Staying;
    [FromTemplate] public ZoAudioClip? SettingUpAudio, StayingAudio;

    /// <summary>The time of the sound in the clip of <see cref="AnimationState.SettingUp"/>, in seconds.</summary>
    [FromTemplate] public float SettingUpAudioTime;

    public enum AnimationState
    {
        /// <summary>The piece comes onto the page.</summary>
        SettingUp,

        /// <summary>The piece remains while others come and go.</summary>
        Staying,
    }

    /// <summary>Plays a state at a speed. During the delay the first frame is visible.</summary>
    public void Play(AnimationState state, float delay, float speed)
    {
        StateToAnimation(state, out var animation, out var sound);
        animation.SetSpeed(speed);
        sound.Play(state == AnimationState.SettingUp ? delay + SettingUpAudioTime / speed : delay);
        StartAnimation(animation, delay, setFirstFrameImmediately: true).Forget();
    }

    protected override bool RegistersOnWake(AnimationState state) => false;

    /// <summary>Called by clips, for example when a stone lands ("Land").</summary>
    private void Throw(string moment) => Object.GetAbove<LuGemPieceView>()?.Throw(moment);
}
