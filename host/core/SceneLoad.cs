namespace Zorlane.Host;

/// <summary>A scene that is being loaded. When everything except waking is done, it waits for its activation.</summary>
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

    public override float Progress => _isDone ? 1 : Objects is not null ? 0.9f : _reading.IsCompleted ? 0.8f : 0;

    public bool IsHeld => Objects is not null && !_isDone;

    internal string Path { get; }

    /// <summary>The scene's objects, which aren't part of the game until the scene is activated.</summary>
    internal List<SceneObject>? Objects { get; set; }

    internal bool CanMakeObjects => _reading.IsCompleted && Objects is null;

    internal bool CanWake => _isActivated && IsHeld;

    /// <summary>Activates the scene, which wakes in the next step 5 of a frame and is then done.</summary>
    public void Activate() => _isActivated = true;

    internal void Finish() => _isDone = true;
}
