namespace Zorlane.Host;

/// <summary>A scene on its way. Once all but waking is done it is held until somebody activates it.</summary>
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

    /// <summary>They live nowhere until the scene is activated.</summary>
    internal List<SceneObject>? Objects { get; set; }

    internal bool CanMakeObjects => _reading.IsCompleted && Objects is null;

    internal bool CanWake => _isActivated && IsHeld;

    /// <summary>It wakes in the next step 5 of a frame; then it is done.</summary>
    public void Activate() => _isActivated = true;

    internal void Finish() => _isDone = true;
}
