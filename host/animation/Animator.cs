namespace Zorlane.Host;

public sealed class Animator : Component
{
    [FromTemplate] public StateMachine? States { get; set; } = default!;
    [FromTemplate] public float Speed { get; set; } = default!;
    [FromTemplate] public bool Unscaled { get; set; } = default!;
    public void Play(int state, float normalizedTime = 0) => throw null!;
    public AnimatorState? Current { get; } = default!;
    public AnimatorState? Entering { get; } = default!;
    public void Set(int parameter, bool value) => throw null!;
    public void Trigger(int parameter) => throw null!;
}
