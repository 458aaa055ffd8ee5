namespace Zorlane.Host;

/// <summary>Lets playables drive animators: advances the source of each output and writes its pose.</summary>
public sealed class PlayableGraph(TimeMode mode = TimeMode.Manual)
{
    private readonly List<AnimationOutput> _outputs = [];
    private Playable? _root;

    /// <summary>
    /// With Manual, only <see cref="Evaluate"/> advances the graph. Otherwise the outputs' animators do so per frame while it
    /// plays.
    /// </summary>
    public TimeMode Mode
    {
        get;
        set
        {
            field = value;
            Register();
        }
    } = mode;

    public bool IsValid { get; private set; } = true;

    public bool IsPlaying { get; private set; }

    /// <summary>The playable that provides the graph's time.</summary>
    public Playable? Root
    {
        get
        {
            foreach (var output in _outputs)
            {
                if (output.Source is { } source)
                    return source;
            }
            return _root;
        }
        internal set => _root = value;
    }

    public AnimationOutput AddOutput(string name, Animator target)
    {
        var output = new AnimationOutput(name, target);
        _outputs.Add(output);
        return output;
    }

    public Playable Add(Clip clip) => new(this, clip);

    public Playable Add(Director director) => new(this, director: director);

    public Playable Add(PlayableBehaviour template, int inputs = 0) => new(this, behaviour: template.Copy(), inputs: inputs);

    public void Play()
    {
        if (!IsValid || IsPlaying)
            return;
        IsPlaying = true;
        Register();
    }

    /// <summary>Stops the graph; the animated objects stay as they are.</summary>
    public void Stop()
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        Register();
    }

    public void Destroy()
    {
        Stop();
        IsValid = false;
    }

    /// <summary>Advances the source of each output if that source is playing, and writes its pose in any case.</summary>
    public void Evaluate(float seconds)
    {
        if (!IsValid)
            return;
        foreach (var output in _outputs)
        {
            output.Source?.Advance(seconds);
            output.Show();
        }
    }

    private void Register()
    {
        foreach (var output in _outputs)
            output.Target.Follow(IsPlaying && Mode != TimeMode.Manual ? this : null);
    }
}
