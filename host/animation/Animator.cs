namespace Zorlane.Host;

/// <summary>Animates its object and all children, driven by its own states or by a graph that has it as an output.</summary>
public sealed class Animator : Component
{
    private static readonly Clip _rest = new();

    private readonly Dictionary<int, bool> _parameters = [];
    private AnimatorStep? _step;
    private AnimatorStep? _entering;
    private double _time;
    private int _enteredIn;
    private PlayableGraph? _graph;

    /// <summary>The animator's own states. Null if a graph drives it.</summary>
    [FromTemplate]
    public StateMachine? States
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _step = _entering = null;
            if (value is not null && IsSwitchedOn)
                Host.Animators.Add(this);
        }
    }

    [FromTemplate] public float Speed { get; set; } = 1f;

    /// <summary>Uses real time, so that the animation goes on while game time stands still.</summary>
    [FromTemplate] public bool Unscaled { get; set; }

    /// <summary>Starts again with the first state whenever the component is enabled. Otherwise it goes on where it was.</summary>
    [FromTemplate] public bool PlaysOnWake { get; set; }

    public AnimatorState? Current => Step is { } step ? Describe(step, _time) : null;

    /// <summary>The state that a parameter has selected and that is entered in the next frame, or null.</summary>
    public AnimatorState? Entering => _entering is { } step ? Describe(step, 0.0) : null;

    internal Pose Pose => field ??= new Pose(Object);

    private AnimatorStep? Step => _step ??= States is { Steps: [var first, ..] } ? first : null;

    /// <summary>Enters a state at once and shows it. Does nothing if no state has this name.</summary>
    public void Play(int state, float normalizedTime = 0)
    {
        if (States?.Find(state) is { } step)
            Enter(step, normalizedTime);
    }

    public void Set(int parameter, bool value)
    {
        if (_parameters.GetValueOrDefault(parameter) == value)
            return;
        _parameters[parameter] = value;
        if (States?.FindEnteredBy(parameter, value) is { } entering)
            _entering = _entering is not null && entering == Step ? null : entering; // a change that is taken back restarts nothing
    }

    /// <summary>Selects the state that this parameter leads to, without changing the parameter.</summary>
    public void Trigger(int parameter) =>
        _entering = States?.FindEnteredBy(parameter, true) ?? States?.FindEnteredBy(parameter, false) ?? _entering;

    /// <summary>Sets the graph that moves this animator per frame, or null.</summary>
    internal void Follow(PlayableGraph? graph)
    {
        _graph = graph;
        if (graph is not null && IsSwitchedOn)
            Host.Animators.Add(this);
    }

    internal override void Join()
    {
        if (_graph is not null || States is not null)
            Host.Animators.Add(this);
        if (PlaysOnWake && States is { Steps: [var first, ..] })
            Enter(first, 0f);
    }

    internal override void Leave() => Host.Animators.Remove(this);

    /// <summary>Advances the graph or the states by one frame.</summary>
    internal void Advance()
    {
        if (_graph is { } graph)
            graph.Evaluate((graph.Mode == TimeMode.Game ? Host.Clock.Delta : Host.Clock.UnscaledDelta) * Speed);
        if (Step is null)
            return;
        if (_entering is { } entering)
            Enter(entering, 0f);
        if (_enteredIn == Host.Clock.Frame)
            return;

        double from = _time;
        _time += (double)(Unscaled ? Host.Clock.UnscaledDelta : Host.Clock.Delta) * Speed;
        Show(from);
    }

    private void Enter(AnimatorStep step, float normalizedTime)
    {
        _step = step;
        _entering = null;
        _time = normalizedTime * (double)(step.Clip?.Length ?? 0f);
        _enteredIn = Host.Clock.Frame;
        Pose.Forget();
        Show(_time);
    }

    private void Show(double from)
    {
        var clip = _step!.Clip ?? _rest;
        Pose.Write(clip, _time);
        clip.Call(Object, from, _time);
    }

    private static AnimatorState Describe(AnimatorStep step, double time)
    {
        var clip = step.Clip ?? _rest;
        return new AnimatorState(NameHash.Of(step.Name), clip.Loops, clip.Length > 0f ? (float)(time / clip.Length) : 1f);
    }
}
