using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Plays the sounds of an animated character, whose clips call these methods by name.</summary>
public sealed class LuAnimationSfxSync : Component
{
    public const string IDLE_STATE = "Idle";

    private const string Ground = "Walkable";
    private const float FarthestGround = 50f;

    [FromTemplate] private LuAnimationSfx? _animationSFX;

    private readonly float minTimeBtwnSteps = 0.15f;

    /// <summary>Since the last step.</summary>
    private Lap _lap;

    /// <summary>The tag of the ground under the character, or of the last one.</summary>
    private string rcTag = "";

    private Animator? _animator;
    private bool _pendingOneShotAnimationState;

    private static bool IsMuted => ZoSoundManager.Instance.muteAnimEventSFX;

    public void StepSfx(object? animationEvent)
    {
        if (IsMuted || _animationSFX?.Footsteps is not { } footsteps || _lap.Now <= minTimeBtwnSteps)
            return;
        if (PickArea.CastRay(Transform.Position, -Transform.Up, FarthestGround, Ground) is { Object.Tag: { Length: > 0 } tag })
            rcTag = tag;
        foreach (var footstep in footsteps)
        {
            if (footstep.Name == rcTag)
                footstep.Play();
        }
        _lap = Lap.Start();
    }

    public void LandingSfx(object? animationEvent) => StepSfx(animationEvent);

    public void JumpSfx(object? animationEvent) => Play(_animationSFX?.LeapSfx);

    public void ThumbsUpSfx(string text) => Play(_animationSFX?.ThumbsUpSfx);

    public void ClapSfx(string text) => Play(_animationSFX?.ClapSfx);

    public void HasPlayedOneShotAnimationState(string stateName) => _pendingOneShotAnimationState = stateName != IDLE_STATE;

    /// <summary>Returns true only once per state.</summary>
    public bool PendingOneshotAnimationState()
    {
        bool isPending = _pendingOneShotAnimationState;
        _pendingOneShotAnimationState = false;
        return isPending;
    }

    /// <summary>Returns to the idle state, unless another state was requested meanwhile.</summary>
    public void ResetIdleAnimationState()
    {
        if (!PendingOneshotAnimationState() && _animator is { Object.ActiveInTree: true })
            _animator.Play(NameHash.Of(IDLE_STATE));
    }

    protected override void OnWake() => _animator = Object.Get<Animator>();

    private static void Play(ZoAudioClip? clip)
    {
        if (!IsMuted)
            clip.Play();
    }
}
