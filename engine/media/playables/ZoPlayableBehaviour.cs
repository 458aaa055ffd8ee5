using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// The action of a clip. It is called when the playback position enters and leaves the clip, and in every frame. It works on a
/// timeline and also alone in a playable animator.
/// </summary>
public abstract class ZoPlayableBehaviour : PlayableBehaviour
{
    private ZoPlayableWrapper? _wrapper;
    private Playable? _wrapped;

    /// <summary>The time step of an animator that updates the behaviours itself.</summary>
    public static float DeltaTime { get; set; }

    /// <summary>Whether <see cref="DeltaTime"/> is used instead of the timeline's own time step.</summary>
    public static bool UseCustomDeltaTime { get; set; }

    /// <summary>The clip's target.</summary>
    public HostObject? GenericBinding { get; set; }

    /// <summary>Whether the behaviour plays without a timeline.</summary>
    public bool IsStandalone { get; set; }

    /// <summary>Whether the playback position is inside the clip.</summary>
    public bool IsPlaying { get; set; }

    public ZoTimelineClipData StandaloneClipData { get; set; }

    public TimelineClip? TimelineClip { get; set; }

    public static float GetDeltaTime(FrameInfo info) => UseCustomDeltaTime ? DeltaTime : info.DeltaTime;

    public static bool IsEditorPreview() => false;

    public void Play(IZoPlayable playable, ZoFrameData info)
    {
        TryDoStart(playable, info);
        DoBehaviourPlay(playable, info);
    }

    public void Pause(IZoPlayable playable, ZoFrameData info)
    {
        TryDoPause(playable, info);
        DoBehaviourPause(playable, info);
    }

    public void TryDoStart(IZoPlayable playable, ZoFrameData info)
    {
        if (IsPlaying)
            return;
        IsPlaying = true;
        OnEnter(playable, info);
    }

    public void TryDoPause(IZoPlayable playable, ZoFrameData info)
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        bool exitedForward = true;
        if (playable.IsHostPlayable())
        {
            double end = TimelineClip?.End ?? StandaloneClipData.End;
            exitedForward = playable.GetPlayable()?.Graph.Root is { } root && root.Time > end;
        }
        OnExit(playable, info, exitedForward);
    }

    public virtual void OnEnter(IZoPlayable playable, ZoFrameData info) { }

    public virtual void OnExit(IZoPlayable playable, ZoFrameData info, bool exitedForward) { }

    public virtual void DoBehaviourPlay(IZoPlayable playable, ZoFrameData info) { }

    public virtual void DoBehaviourPause(IZoPlayable playable, ZoFrameData info) { }

    public virtual void DoPrepareFrame(IZoPlayable playable, ZoFrameData info, float deltaTime) { }

    public virtual void DoProcessFrame(IZoPlayable playable, ZoFrameData info, object? playerData, float deltaTime, float weight) { }

    /// <summary>Processes one frame, passed on by the track's mixer.</summary>
    internal void Process(Playable playable, FrameInfo info, HostObject bound, float weight) =>
        DoProcessFrame(Wrap(playable), new ZoFrameData(info), bound, GetDeltaTime(info), weight);

    protected override void OnClipPlays(Playable playable, FrameInfo info) => Play(Wrap(playable), new ZoFrameData(info));

    protected override void OnClipPauses(Playable playable, FrameInfo info) => Pause(Wrap(playable), new ZoFrameData(info));

    protected override void OnPrepareFrame(Playable playable, FrameInfo info)
    {
        if (!IsStandalone)
            return;
        var wrapper = Wrap(playable);
        var record = new ZoFrameData(info);
        float deltaTime = GetDeltaTime(info);
        DoPrepareFrame(wrapper, record, deltaTime);
        DoProcessFrame(wrapper, record, GenericBinding, deltaTime, 1f);
    }

    private ZoPlayableWrapper Wrap(Playable playable)
    {
        if (_wrapper is null || _wrapped != playable)
            _wrapper = new ZoPlayableWrapper(_wrapped = playable);
        return _wrapper;
    }
}
