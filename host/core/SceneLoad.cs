namespace Zorlane.Host;

public sealed class SceneLoad : Operation
{
    public bool IsHeld { get; } = default!;
    public void Activate() => throw null!;
}
