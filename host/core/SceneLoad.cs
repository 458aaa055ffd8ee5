namespace Zorlane.Host;

/// <summary>A scene on its way. Once all but waking is done it is held until somebody activates it.</summary>
public sealed class SceneLoad : Operation
{
    public bool IsHeld { get; internal set; }

    /// <summary>It wakes in this frame or the next; then it is done.</summary>
    public void Activate() => IsActivated = true;

    internal bool IsActivated { get; private set; }
}
