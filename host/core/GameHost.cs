namespace Zorlane.Host;

/// <summary>
/// The engine under the game: objects, frames, content, pictures, sound. There is one at a time, and one thread
/// creates and steps it. The order of a frame is in GameHost.Frame.cs.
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
        Bodies = new HookList(this, "motion", static component => ((Body)component).Advance());
        Animators = new HookList(this, "animation", static component => ((Animator)component).Advance());
        Directors = new HookList(this, "timeline", static component => ((Director)component).Advance());
        ParticleSystems = new HookList(this, "particles", static component => ((ParticleSystem)component).Advance());
        Scenes = new Scenes(this);
        Assets = new Assets(this);
        Screen = new Screen(this);
        PointerRouter = new PointerRouter(this, Pointer);
        Audio = new Audio(this);
        _current = this;
    }

    /// <summary>The current host, or null.</summary>
    public static GameHost? CurrentIfAny => _current;

    /// <summary>The current host. Throws when there is none.</summary>
    public static GameHost Current => _current ?? throw new InvalidOperationException("There is no host.");

    public int ExitCode { get; private set; }

    public Clock Clock { get; }
    public Screen Screen { get; }
    public Pointer Pointer { get; } = new();
    public Keys Keys { get; } = new();
    public Audio Audio { get; }
    public Scenes Scenes { get; }
    public Assets Assets { get; }
    public Files Files { get; }
    public Preferences Preferences { get; }
    public Log Log { get; }
    public Facts Facts => Devices.Facts;
    public OutsideServices Services => Devices.Services;

    /// <summary>Random numbers for visual effects only, never for the rules of the game.</summary>
    public Random Random { get; internal init; } = new();

    internal HostDevices Devices { get; }
    internal Life Life { get; }
    internal Routines Routines { get; }
    internal PointerRouter PointerRouter { get; }
    internal Layout Layout { get; } = new();
    internal HookList Bodies { get; }

    /// <summary>Animators with states or a graph of their own, advanced once per frame.</summary>
    internal HookList Animators { get; }

    internal HookList Directors { get; }
    internal HookList ParticleSystems { get; }
    internal Background Background { get; } = new();

    /// <summary>Calls the hook, then loads the scene. If either throws, the game ends with exit code 1.</summary>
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

    /// <summary>Ends the game with the next frame, which calls OnQuit. May be called from any thread; the first call gives the exit code.</summary>
    public void Quit(int exitCode = 0)
    {
        if (_quits)
            return;
        ExitCode = exitCode;
        _quits = true;
    }

    /// <summary>Destroys all objects and closes all files.</summary>
    public void Dispose()
    {
        if (_current != this)
            return;
        _isOver = true;
        // An OnDestroyed hook may create objects, such as a singleton that it asks for. They are destroyed in the next round.
        int rounds = 0;
        do
            Life.CallOnDestroyed();
        while (Scenes.Clear() && ++rounds < 10);
        Devices.Sound.Stop();
        Assets.CloseAll();
        _current = null;
    }

    internal void Report(Exception exception, HostObject? owner, string what) =>
        Log.WriteFailure(exception, owner, what, Clock.Frame);
}
