namespace Zorlane.Host;

public sealed class GameHost : IDisposable
{
    public GameHost(HostDevices devices) => throw null!;
    public static GameHost Current => throw null!;
    public void Dispose() => throw null!;
    public void Start(Action startHook, string firstScene) => throw null!;
    public bool Step(double seconds) => throw null!;
    public void Quit(int exitCode = 0) => throw null!;
    public int ExitCode { get; } = default!;
    public Clock Clock { get; } = default!;
    public Screen Screen { get; } = default!;
    public Pointer Pointer { get; } = default!;
    public Keys Keys { get; } = default!;
    public Audio Audio { get; } = default!;
    public Scenes Scenes { get; } = default!;
    public Assets Assets { get; } = default!;
    public Files Files { get; } = default!;
    public Preferences Preferences { get; } = default!;
    public Log Log { get; } = default!;
    public Facts Facts { get; } = default!;
    public OutsideServices Services { get; } = default!;
    public Random Random { get; } = default!;
}
