namespace Zorlane.Host;

/// <summary>A node of a graph with its own time: a clip, a director or a behaviour.</summary>
public sealed class Playable
{
    // Times are clamped to this, so that no sum of them becomes infinite.
    private const double Farthest = 1e200;

    private readonly Clip? _clip;
    private readonly Director? _director;
    private readonly Playable[] _inputs;
    private readonly float[] _weights;
    private double _time;
    private double _called;
    private bool _isDestroyed;

    internal Playable(PlayableGraph graph, Clip? clip = null, Director? director = null, PlayableBehaviour? behaviour = null, int inputs = 0)
    {
        Graph = graph;
        Behaviour = behaviour;
        _clip = clip;
        _director = director;
        _inputs = new Playable[inputs];
        _weights = new float[inputs];
    }

    public bool IsValid => !_isDestroyed && Graph.IsValid;

    /// <summary>In seconds. Not clamped to the duration; only the picture shown is.</summary>
    public double Time
    {
        get => _time;
        set => _time = _called = double.IsNaN(value) ? 0.0 : Math.Clamp(value, -Farthest, Farthest);
    }

    public double Speed { get; set; } = 1.0;

    public double Duration
    {
        get => field > 0.0 ? field : _clip?.Length ?? _director?.Duration ?? double.PositiveInfinity;
        internal set;
    }

    public PlayState State
    {
        get;
        set
        {
            field = value;
            if (value == PlayState.Paused)
                _director?.LeaveClips();
        }
    } = PlayState.Playing;

    public PlayableGraph Graph { get; }

    public PlayableBehaviour? Behaviour { get; }

    public int InputCount => _inputs.Length;

    /// <summary>On a timeline: OnClipPlays was called and OnClipPauses wasn't yet.</summary>
    internal bool HasBegun { get; set; }

    public void Destroy() => _isDestroyed = true;

    public Playable GetInput(int index) => _inputs[index];

    public float GetWeight(int index) => _weights[index];

    internal void SetInput(int index, Playable input) => _inputs[index] = input;

    internal void SetWeight(int index, float weight) => _weights[index] = weight;

    internal void Advance(double seconds)
    {
        // "Now" is written as the largest number for a speed. 0 × infinite speed would be NaN.
        if (State == PlayState.Playing && seconds != 0.0 && Speed != 0.0)
            _time = Math.Clamp(_time + seconds * Speed, -Farthest, Farthest);
    }

    /// <summary>Shows the current time on the animator's object.</summary>
    internal void Show(Animator target)
    {
        if (!IsValid || !target.IsAlive())
            return;
        if (_director is { } director)
        {
            director.Time = _time;
            director.Evaluate();
        }
        if (_clip is not { } clip)
            return;
        target.Pose.Write(clip, _time);
        double from = _called;
        _called = _time;
        clip.Call(target.Object, from, _time);
    }
}
