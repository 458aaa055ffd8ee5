/*
 * Drives the active state of a bound object frame by frame. DoProcessFrame keeps it inactive until
 * OnEnter changes the action, and leaving the clip or pausing applies the end state once. After
 * that, frames leave the object alone until DoBehaviourPlay clears the flag.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Keeps an object inactive before its clip and active during it, and then sets a chosen state.</summary>
public sealed class ZoActivationTrackBehaviour : ZoPlayableBehaviour
{
    public const int ActionActivate = 0;
    public const int ActionDeactivate = 1;

    private SceneObject? _trackBinding;
    private bool? _initialActiveState;
    private int _action = ActionDeactivate;
    private bool _didPostPlaybackState;

    public PostPlaybackState PostPlaybackState { get; set; }

    /// <summary>
    /// Prefers the object from the latest frame; the generic binding serves until one arrives.
    /// </summary>
    public SceneObject? TrackBinding => _trackBinding ?? GenericBinding as SceneObject;

    public override void OnEnter(IZoPlayable playable, ZoFrameData info) => _action = ActionActivate;

    public override void OnExit(IZoPlayable playable, ZoFrameData info, bool exitedForward) => TryDoPostProcessState();

    public override void DoBehaviourPlay(IZoPlayable playable, ZoFrameData info) => _didPostPlaybackState = false;

    public override void DoBehaviourPause(IZoPlayable playable, ZoFrameData info) => TryDoPostProcessState();

    public override void DoProcessFrame(IZoPlayable playable, ZoFrameData info, object? playerData, float deltaTime, float weight)
    {
        _trackBinding = playerData as SceneObject;
        if (!_trackBinding.IsAlive())
            return;
        // Captured only once and before the first change below, since Revert would otherwise
        // restore a state set by this behaviour.
        _initialActiveState ??= _trackBinding.Active;
        if (!_didPostPlaybackState)
            _trackBinding.Active = _action == ActionActivate;
    }

    public void TryDoPostProcessState()
    {
        // A missing or destroyed target leaves the flag unset, so a later call can still apply the
        // state.
        if (_didPostPlaybackState || TrackBinding is not { } target || !target.IsAlive())
            return;
        // If no frame was processed, no initial state is known and Revert switches the object off.
        if (PostPlaybackState == PostPlaybackState.Revert)
            target.Active = _initialActiveState ?? false;
        else if (PostPlaybackState != PostPlaybackState.LeaveAsIs)
            target.Active = PostPlaybackState == PostPlaybackState.Active;
        _didPostPlaybackState = true;
    }

    public void Log(string message) { }
}
