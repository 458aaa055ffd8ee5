using System.Numerics;

namespace Zorlane.Host.Headless;

/// <summary>
/// The host without window, graphics card and sound device, stepped by a test. Random numbers are the same in each run. Its
/// writable folders are temporary and deleted by <see cref="Dispose"/>.
/// </summary>
public sealed class HeadlessHost : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("headless-").FullName;
    private readonly HeadlessWindow _window;
    private readonly HeadlessRenderer _renderer;
    private readonly HeadlessSound _sound = new();
    private readonly SteppedCalendar _calendar = new();
    private readonly RecordingServices _services = new();
    private readonly List<string> _lines = [];
    private readonly List<string> _errors = [];
    private readonly List<PlayedSound> _played = [];
    private Vector2 _pointer;

    /// <param name="renderer">Draws only the frames that the game captures; the caller may also let it draw
    /// <see cref="Drawn"/>.</param>
    /// <param name="openFor">The seconds for which the game has been open already.</param>
    public HeadlessHost(string? packageFolder = null, int width = 1080, int height = 1920, IRenderer? renderer = null, double openFor = 0)
    {
        _window = new HeadlessWindow(width, height);
        _renderer = new HeadlessRenderer(_window, renderer);
        packageFolder ??= Directory.CreateDirectory(Path.Combine(_folder, "package")).FullName;
        Host = new GameHost(new HostDevices(_window, _renderer, _sound, packageFolder, Path.Combine(_folder, "persistent"), Path.Combine(_folder, "cache"))
        {
            Calendar = _calendar,
            Log = TextWriter.Null,
            Services = new() { Tournament = _services, Analytics = _services, Social = _services, Platform = _services },
        })
        {
            Random = new Random(1),
        };
        Host.Clock.Now = Host.Clock.FixedNow = openFor;
        PlayFrame = Host.Step;
        Host.Background.Scheduler = new LazyScheduler();
        Host.Log.Received += Record;
        Host.Audio.Started = (sound, voice, at) => _played.Add(new(sound, voice, at));
    }

    public GameHost Host { get; }

    /// <summary>Plays one frame of the host. A benchmark can replace it to measure each frame.</summary>
    public Func<double, bool> PlayFrame { get; set; }

    /// <summary>The draw list of the last frame.</summary>
    public DrawList Drawn => _renderer.Drawn ?? throw new InvalidOperationException("Nothing was drawn yet.");

    /// <summary>The sound of the last frame, left and right samples interleaved.</summary>
    public ReadOnlySpan<float> Samples => _sound.Samples;

    public IReadOnlyList<PlayedSound> Played => _played;

    /// <summary>All logged lines.</summary>
    public IReadOnlyList<string> Lines => _lines;

    public IReadOnlyList<string> Errors => _errors;

    /// <summary>The calls to outside services, such as "ReportFinalScore 1444".</summary>
    public IReadOnlyList<string> Asked => _services.Asked;

    /// <summary>The next numbers that the tournament draws, such as the seed of a puzzle. When the queue is empty, they are random.</summary>
    public Queue<int> Draws => _services.Draws;

    public void Dispose()
    {
        Host.Dispose();
        if (Directory.Exists(_folder))
            Directory.Delete(_folder, recursive: true);
    }

    public void Step(int frames = 1, double seconds = 1 / 60.0)
    {
        for (int i = 0; i < frames; i++)
        {
            _calendar.Move(seconds);
            _services.BeginFrame();
            Host.Background.Finish();
            PlayFrame(seconds);
            _sound.Play(seconds);
        }
    }

    /// <summary>Returns the pixels of what was drawn last under a path with this end, or null if nothing was.</summary>
    public Rect? FindDrawn(string pathEnd)
    {
        Rect? found = null;
        foreach (var item in Drawn.Items)
        {
            if (item.Source.Object.Path.EndsWith(pathEnd, StringComparison.Ordinal))
                found = item.Pixels;
        }
        return found;
    }

    /// <summary>Steps until the condition is true. Returns false if that takes longer than this many seconds of game time.</summary>
    public bool StepUntil(Func<bool> condition, double atMost, double frame = 1 / 60.0)
    {
        for (double waited = 0; !condition();)
        {
            if (waited >= atMost - 1e-6)
                return false;
            Step(seconds: frame);
            // While game time stands still, frames are counted.
            waited += Host.Clock.TimeScale > 0 ? Host.Clock.Delta : frame;
        }
        return true;
    }

    /// <summary>Creates a live object in the active scene from the JSON of a template.</summary>
    public SceneObject Read(string template)
    {
        var made = Host.Assets.ReadText(template, "Read");
        Host.Scenes.Place(made, parent: null);
        return made;
    }

    public void Send(WindowEvent e) => _window.Send(e);

    public void Resize(int width, int height) => (_window.Width, _window.Height) = (width, height);

    /// <summary>
    /// Presses and releases the primary button over the object's middle. Takes two frames. For a second after the last press, an
    /// object that has just appeared at the same place can't be pressed.
    /// </summary>
    public void Tap(SceneObject target)
    {
        PointAt(target);
        SetPressed(true);
        SetPressed(false);
    }

    /// <summary>Moves the pointer to the object's middle.</summary>
    public void PointAt(SceneObject target) => Send(new(WindowEventKind.PointerMoved, _pointer = Host.Screen.Find(target.Transform)));

    /// <summary>Presses or releases the primary button at the pointer's position.</summary>
    public void SetPressed(bool isPressed) => Send(new(isPressed ? WindowEventKind.PointerDown : WindowEventKind.PointerUp, _pointer));

    public void Tap(Key key)
    {
        Send(new(WindowEventKind.KeyDown, Code: (int)key));
        Send(new(WindowEventKind.KeyUp, Code: (int)key));
    }

    /// <summary>Lets the tournament begin a match before the next frame.</summary>
    public void BeginMatch(TournamentMatch match) => _services.BeginMatch(match);

    private void Record(string text, string callStack, LogKind kind)
    {
        lock (_lines)
        {
            _lines.Add(text);
            if (kind is LogKind.Error or LogKind.Assert or LogKind.Exception)
                _errors.Add(text);
        }
    }
}
