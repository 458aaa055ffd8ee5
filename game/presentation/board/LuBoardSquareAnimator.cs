using Lumbrel.Rules;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Animates a square behind the gems.</summary>
public sealed class LuBoardSquareAnimator : LuStateAnimator<LuBoardSquareAnimator.AnimationState>
{
    [FromTemplate]
    public ZoPlayableAnimationData Visible, Hidden, FadingIn, FadingOut,
        BeingHammered, BeingHammeredCleanup, BeingHammeredRight, BeingHammeredRightCleanup,
        BeingHinted, BeingHintedCleanup, HitByBurst, HitBySuperwild,
        LaserTarget, LaserTargetCleanup, LaserTargetTemporary, ReelLaserGlow, ReelLaserGlowBoosted, ReelLaserHideGlow, ReelLaserHideGlowBoosted,
        Boosting, Boosted, Shot, ShotBoosted, RolledOver, RolledOverCleanup, VictoryMode, VictoryModeIdle, UndoVictoryMode;

    [FromTemplate, MayLoop] public ZoPlayableAnimationData BeingHintedIdle;

    [FromTemplate]
    public ZoAudioClip? VisibleAudio, HiddenAudio, FadingInAudio, FadingOutAudio,
        BeingHammeredAudio, BeingHammeredCleanupAudio, BeingHammeredRightAudio, BeingHammeredRightCleanupAudio,
        BeingHintedAudio, BeingHintedIdleAudio, BeingHintedCleanupAudio, HitByBurstAudio, HitBySuperwildAudio,
        LaserTargetAudio, LaserTargetCleanupAudio, LaserTargetTemporaryAudio, ReelLaserGlowAudio, ReelLaserGlowBoostedAudio, ReelLaserHideGlowAudio,
        ReelLaserHideGlowBoostedAudio, BoostingAudio, BoostedAudio, ShotAudio, ShotBoostedAudio, RolledOverAudio, RolledOverCleanupAudio,
        VictoryModeAudio, VictoryModeIdleAudio, UndoVictoryModeAudio;

    [FromTemplate] public float LaserTargetTempPeriod;

    // Hints don't show the colour, so only the colourless one is ever visible.
    [FromTemplate] private SceneObject? _blueHint, _greenHint, _purpleHint, _redHint, _orangeHint, _yellowHint, _wildHint;
    [FromTemplate] private SceneObject _colorlessHint = null!, _tappingHand = null!;

    /// <summary>Lets the colourless hint swell, on top of what the states do with it.</summary>
    [FromTemplate] private Animator? _hintSwell;

    /// <summary>Marks the column into which a shot would go.</summary>
    [FromTemplate] public LuInOutAnimator ColumnSelectionAnimator = null!;

    /// <summary>Turns the square over when the board gets a new page.</summary>
    [FromTemplate] public LuOneStateAnimator? TurnAnimator;

    public enum AnimationState
    {
        BeingHammered, BeingHammeredCleanup, BeingHammeredRight, BeingHammeredRightCleanup, BeingHinted, BeingHintedIdle, BeingHintedCleanup,
        Boosted, Boosting, FadingIn, FadingOut, Hidden, HitByBurst, HitBySuperwild, LaserTarget, LaserTargetCleanup, LaserTargetTemporary,
        ReelLaserGlow, ReelLaserHideGlow, ReelLaserGlowBoosted, ReelLaserHideGlowBoosted, RolledOver, RolledOverCleanup, Shot, ShotBoosted, Visible,
        VictoryMode, VictoryModeIdle, UndoVictoryMode,
    }

    /// <summary>Sets the duration of its fades from now on. For 0 they end at once.</summary>
    public void SetFadeDuration(float duration)
    {
        GetAnimation(AnimationState.FadingIn).SetFadeDuration(duration);
        GetAnimation(AnimationState.FadingOut).SetFadeDuration(duration);
    }

    /// <summary>Chooses the picture of a hint on the square.</summary>
    public void SetHintColor(LuGemGroup? colorSource, bool useTappingHandInstead)
    {
        foreach (var marker in (ReadOnlySpan<SceneObject?>)[_blueHint, _greenHint, _purpleHint, _redHint, _orangeHint, _yellowHint, _wildHint])
        {
            if (marker is not null)
                marker.Active = false;
        }
        _colorlessHint.Active = !useTappingHandInstead;
        _tappingHand.Active = useTappingHandInstead;
    }

    /// <summary>Draws the player's eye to the hint, if the square shows one. A lesson's hand taps by itself.</summary>
    public void SwellHint()
    {
        if (GetCurrentAnimationName() is nameof(AnimationState.BeingHinted) or nameof(AnimationState.BeingHintedIdle) && _colorlessHint.Active)
            _hintSwell?.Play(ZoAnimator.StringToHash("Swells"));
    }

    /// <summary>A board has many squares, and most of them only ever use a few states.</summary>
    protected override bool RegistersOnWake(AnimationState state) => state is AnimationState.HitByBurst or AnimationState.Visible;
}
