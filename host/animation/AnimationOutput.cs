namespace Zorlane.Host;

/// <summary>Connects a graph to the animator whose object and children it moves.</summary>
public sealed class AnimationOutput
{
    internal AnimationOutput(string name, Animator target)
    {
        Name = name;
        Target = target;
    }

    public string Name { get; }

    internal Animator Target { get; }

    /// <summary>The playable that is shown from the next evaluation on.</summary>
    public Playable? Source
    {
        get;
        set
        {
            field = value;
            Target.Pose.Forget();
        }
    }

    internal void Show() => Source?.Show(Target);
}
