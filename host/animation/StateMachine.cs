namespace Zorlane.Host;

/// <summary>The states of an animator. The first is the initial one; states change without blending.</summary>
public sealed class StateMachine : Asset
{
    [FromTemplate] public List<AnimatorStep> Steps { get; set; } = [];

    internal AnimatorStep? Find(int name)
    {
        foreach (var step in Steps)
        {
            if (NameHash.Of(step.Name) == name)
                return step;
        }
        return null;
    }

    /// <summary>Returns the state that is entered when the parameter gets this value, or null.</summary>
    internal AnimatorStep? FindEnteredBy(int parameter, bool value)
    {
        foreach (var step in Steps)
        {
            if (step.When is { } when && step.Is == value && NameHash.Of(when) == parameter)
                return step;
        }
        return null;
    }
}
