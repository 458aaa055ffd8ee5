namespace Zorlane.Host;

/// <summary>Plays a timeline on the objects bound to its tracks.</summary>
public sealed class Director : Component
{
    // At its end a timeline is set slightly past it, so that its last clips count as completed.
    private const double Past = 1e-9;

    private static ulong _lastFrameId;

    private PlayableGraph? _graph;
    private Playable? _root;
    private double _time;
    private double _shown;
    private bool _isSeeked;

    /// <summary>Setting another timeline ends the clips of the old one.</summary>
    [FromTemplate]
    public Timeline? Timeline
    {
        get;
        set
        {
            if (field == value)
                return;
            Forget();
            field = value;
        }
    }

    /// <summary>What happens at the end: stay there, start again, or stop and rewind.</summary>
    [FromTemplate] public WrapMode Wrap { get; set; }

    [FromTemplate] public TimeMode Mode { get; set; } = TimeMode.Game;

    /// <summary>Plays whenever the component is enabled.</summary>
    [FromTemplate] public bool PlaysOnWake { get; set; }

    /// <summary>The objects that the tracks act on, in the order of the tracks.</summary>
    [FromTemplate] public List<HostObject?> Bound { get; set; } = [];

    /// <summary>In seconds. The next evaluation shows a time that was set.</summary>
    public double Time
    {
        get => _time;
        set
        {
            _isSeeked = true;
            _time = double.IsNaN(value) ? 0.0 : value;
        }
    }

    public double Duration => Timeline?.Duration ?? 0.0;

    public PlayState State { get; private set; }

    /// <summary>Continues from the current time.</summary>
    public void Play() => State = PlayState.Playing;

    public void Pause()
    {
        State = PlayState.Paused;
        LeaveClips();
    }

    /// <summary>Pauses and rewinds, without changing what is shown.</summary>
    public void Stop()
    {
        Pause();
        _time = _shown = 0.0;
    }

    /// <summary>Shows the current time.</summary>
    public void Evaluate() => Show(isPlayback: false);

    public HostObject? GetBound(Track track)
    {
        int place = Timeline?.Tracks.IndexOf(track) ?? -1;
        return Resolve(track, place >= 0 && place < Bound.Count ? Bound[place] : null);
    }

    internal override void Join()
    {
        Host.Directors.Add(this);
        if (PlaysOnWake)
            Play();
    }

    internal override void Leave()
    {
        Host.Directors.Remove(this);
        LeaveClips();
    }

    /// <summary>Advances by one frame, unless the mode is Manual.</summary>
    internal void Advance()
    {
        if (State == PlayState.Paused || Mode == TimeMode.Manual)
            return;
        _time += Mode == TimeMode.Game ? Host.Clock.Delta : Host.Clock.UnscaledDelta;
        bool isOver = Wrap == WrapMode.None && _time >= Duration;
        Show(isPlayback: true);
        if (isOver)
            Stop();
    }

    /// <summary>Calls OnClipPauses on the clips that are playing.</summary>
    internal void LeaveClips()
    {
        if (_root is null)
            return;
        var info = MakeInfo(0f, isPlayback: false, isLooped: false, isHeld: false);
        for (int i = 0; i < _root.InputCount; i++)
        {
            var mixer = _root.GetInput(i);
            for (int j = 0; j < mixer.InputCount; j++)
                End(mixer.GetInput(j), info);
        }
    }

    private static HostObject? Resolve(Track track, HostObject? target)
    {
        if (track.BoundType is not { } type || type.IsInstanceOfType(target) || target is not SceneObject holder)
            return target;
        return holder.Components.Find(type.IsInstanceOfType);
    }

    private static FrameInfo MakeInfo(float delta, bool isPlayback, bool isLooped, bool isHeld, bool isSeeked = false) =>
        new(++_lastFrameId, delta, 1f, 1f, 1f, isPlayback, isSeeked, isLooped, isHeld);

    private void Forget()
    {
        LeaveClips();
        _graph?.Destroy();
        (_graph, _root) = (null, null);
        _shown = 0.0;
    }

    private void Show(bool isPlayback)
    {
        if (Timeline is not { } timeline)
            return;
        if (_root is null)
        {
            _graph = new PlayableGraph();
            _graph.Root = _root = timeline.CreatePlayable(_graph, Object);
        }

        double duration = Duration;
        bool isLooped = Wrap == WrapMode.Loop && duration > 0.0 && (_time >= duration || _time < 0.0);
        bool isHeld = Wrap == WrapMode.Hold && _time >= duration;
        var info = MakeInfo((float)Math.Clamp(_time - _shown, 0.0, float.MaxValue), isPlayback, isLooped, isHeld, _isSeeked);
        _isSeeked = false;
        if (isLooped)
        {
            // First the rest of this round, then the next one from its beginning.
            _root.Time = _time;
            MoveHead(timeline, _shown, double.PositiveInfinity, info);
            _time -= Math.Floor(_time / duration) * duration;
            _shown = double.NegativeInfinity;
        }
        else if (isHeld)
            _time = duration;
        _root.Time = !isLooped && _time >= duration ? Math.Max(_time, duration + Past) : _time;
        MoveHead(timeline, _shown, _time, info);
        _shown = _time;
        Process(timeline, info);
    }

    /// <summary>Calls OnClipPlays and OnClipPauses on the clips that the play head enters and leaves; both on a clip that it jumps over.</summary>
    private void MoveHead(Timeline timeline, double from, double to, FrameInfo info)
    {
        for (int i = 0; i < timeline.Tracks.Count; i++)
        {
            var clips = timeline.Tracks[i].Clips;
            for (int j = 0; j < clips.Count; j++)
            {
                var (clip, playable) = (clips[j], _root!.GetInput(i).GetInput(j));
                // If the timeline holds at its end, the last clips stay active.
                bool isInside = to >= clip.Start && (to < clip.End || (info.Held && clip.End >= to));
                bool isJumped = !isInside && !playable.HasBegun && ((from < clip.Start && to >= clip.End) || (from >= clip.End && to < clip.Start));
                playable.Time = Math.Clamp(to - clip.Start, 0.0, clip.Duration) * clip.Speed;
                if ((isInside || isJumped) && !playable.HasBegun)
                {
                    playable.HasBegun = true;
                    playable.Behaviour?.OnClipPlays(playable, info);
                }
                if (!isInside)
                    End(playable, info);
                _root.GetInput(i).SetWeight(j, isInside ? clip.GetWeight(to) : 0f);
            }
        }
    }

    private static void End(Playable clip, FrameInfo info)
    {
        if (!clip.HasBegun)
            return;
        clip.HasBegun = false;
        clip.Behaviour?.OnClipPauses(clip, info);
    }

    private void Process(Timeline timeline, FrameInfo info)
    {
        for (int i = 0; i < timeline.Tracks.Count; i++)
        {
            var mixer = _root!.GetInput(i);
            for (int j = 0; j < mixer.InputCount; j++)
            {
                if (mixer.GetInput(j) is { HasBegun: true } clip)
                    clip.Behaviour?.OnPrepareFrame(clip, info with { Weight = mixer.GetWeight(j), EffectiveWeight = mixer.GetWeight(j) });
            }
        }
        for (int i = 0; i < timeline.Tracks.Count; i++)
        {
            var mixer = _root!.GetInput(i);
            mixer.Behaviour?.OnProcessFrame(mixer, info, GetBound(timeline.Tracks[i]) is { } bound && bound.IsAlive() ? bound : null);
        }
    }
}
