namespace Zorlane.Host;

public class Operation
{
    public bool IsDone { get; } = default!;
    public float Progress { get; } = default!;
}
