namespace Zorlane.Host;

public sealed class StateMachine : Asset
{
    [FromTemplate] public List<AnimatorStep> Steps { get; set; } = default!;
}
