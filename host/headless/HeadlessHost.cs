namespace Zorlane.Host.Headless;


public sealed class HeadlessHost : IDisposable
{
    public HeadlessHost(string? packageFolder = null, int width = 1080, int height = 1920) => throw null!;
    public GameHost Host { get; } = default!;
    public void Dispose() => throw null!;
    public void Step(int frames = 1, double seconds = 1 / 60.0) => throw null!;
    public bool StepUntil(Func<bool> condition, double atMost) => throw null!;
    public SceneObject Read(string template) => throw null!;
    public void Send(WindowEvent e) => throw null!;
    public void Tap(SceneObject target) => throw null!;
    public void Tap(Key key) => throw null!;
    public void BeginMatch(TournamentMatch match) => throw null!;
    public DrawList Drawn { get; } = default!;
    public ReadOnlySpan<float> Samples => throw null!;
    public IReadOnlyList<PlayedSound> Played { get; } = default!;
    public IReadOnlyList<string> Lines { get; } = default!;
    public IReadOnlyList<string> Errors { get; } = default!;
    public IReadOnlyList<string> Asked { get; } = default!;
}
