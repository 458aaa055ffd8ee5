namespace Zorlane.Host;

/// <summary>
/// The engine under the game: objects, frames, content, pictures, sound. There is one at a time, and one thread
/// creates and steps it. How a frame goes stands in GameHost.Frame.cs.
/// </summary>
public sealed partial class GameHost : IDisposable
{
    private static GameHost? _current;

    public GameHost(HostDevices devices)
    {
        if (_current is not null)
            throw new InvalidOperationException("There is a host already. Dispose of it first.");
        Devices = devices;
        Clock = new Clock(devices.Calendar);
        Log = new Log(devices.Log);
        Files = new Files(devices);
        Preferences = new Preferences(Files, Log);
        Life = new Life(this);
        Routines = new Routines(this);
        Bodies = new HookList(this, "its motion", static component => ((Body)component).Advance());
        Animators = new HookList(this, "its animation", static component => ((Animator)component).Advance());
        Directors = new HookList(this, "its timeline", static component => ((Director)component).Advance());
        ParticleSystems = new HookList(this, "its sparks", static component => ((ParticleSystem)component).Advance());
        Scenes = new Scenes(this);
        Assets = new Assets(this);
        Screen = new Screen(this);
        Pointer = new Pointer(this);
        Audio = new Audio(this);
        _current = this;
    }

    /// <summary>Null when there is none.</summary>
    public static GameHost? CurrentIfAny => _current;

    /// <summary>The one global access point. It throws when there is no host.</summary>
    public static GameHost Current => _current ?? throw new InvalidOperationException("There is no host.");

    public int ExitCode { get; private set; }

    public Clock Clock { get; }
    public Screen Screen { get; }
    public Pointer Pointer { get; }
    public Keys Keys { get; } = new();
    public Audio Audio { get; }
    public Scenes Scenes { get; }
    public Assets Assets { get; }
    public Files Files { get; }
    public Preferences Preferences { get; }
    public Log Log { get; }
    public Facts Facts => Devices.Facts;
    public OutsideServices Services => Devices.Services;

    /// <summary>For the look only, never for rules.</summary>
    public Random Random { get; internal init; } = new();

    internal HostDevices Devices { get; }
    internal Life Life { get; }
    internal Routines Routines { get; }
    internal Layout Layout { get; } = new();
    internal HookList Bodies { get; }

    /// <summary>Those that move by themselves.</summary>
    internal HookList Animators { get; }

    internal HookList Directors { get; }
    internal HookList ParticleSystems { get; }
    internal Background Background { get; } = new();

    /// <summary>First the hook, then the scene. If either throws, the game ends with exit code 1.</summary>
    public void Start(Action startHook, string firstScene)
    {
        try
        {
            startHook();
            Scenes.Load(firstScene);
        }
        catch (Exception e)
        {
            Report(e, null, "the game's start");
            ExitCode = 1;
            _isOver = true;
        }
    }

    /// <summary>The next frame tells everybody and is the last. Any thread may ask for it; who asks first gives the exit code.</summary>
    public void Quit(int exitCode = 0)
    {
        if (_quits)
            return;
        ExitCode = exitCode;
        _quits = true;
    }

    /// <summary>Destroys all that lives, and closes all files.</summary>
    public void Dispose()
    {
        if (_current != this)
            return;
        _isOver = true;
        // Whoever hears of its end may make something new, such as a lost singleton: that goes, too.
        int rounds = 0;
        do
            Life.Bury();
        while (Scenes.Clear() && ++rounds < 10);
        Devices.Sound.Stop();
        Assets.CloseAll();
        _current = null;
    }

    internal void Report(Exception exception, HostObject? owner, string what) =>
        Log.WriteFailure(exception, owner, what, Clock.Frame);
}
