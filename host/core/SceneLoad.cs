namespace Zorlane.Host;

/// <summary>A scene that is being loaded. Its objects are created but don't wake until <see cref="Activate"/> is called.</summary>
public sealed class SceneLoad : Operation
{
    private readonly Task _reading;
    private bool _isActivated;
    private bool _isDone;

    internal SceneLoad(string path, Task reading) : base(reading)
    {
        Path = path;
        _reading = reading;
    }

    public override bool IsDone => _isDone;

    public bool IsHeld => Objects is not null && !_isDone;

    internal string Path { get; }

    /// <summary>The created objects, which belong to no scene until this one is activated.</summary>
    internal List<SceneObject>? Objects { get; set; }

    internal bool CanMakeObjects => _reading.IsCompleted && Objects is null;

    internal bool CanWake => _isActivated && IsHeld;

    /// <summary>Lets the scene wake in step 5 of the next frame; then the load is done.</summary>
    public void Activate() => _isActivated = true;

    internal void Finish() => _isDone = true;
}
