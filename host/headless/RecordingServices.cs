using System.Globalization;

namespace Zorlane.Host.Headless;

/// <summary>All outside services in one class, which records every call and plays the part of the tournament.</summary>
internal sealed class RecordingServices : ITournament, IAnalytics, ISocial, IPlatform
{
    private readonly Queue<TournamentMatch> _matches = [];
    private ITournamentGuest? _guest;
    private Random _random = new(1);
    private int _begun = 1;

    public List<string> Asked { get; } = [];

    public Queue<int> Draws { get; } = [];

    public string Music
    {
        get;
        set => Note("Music", field = value);
    } = "";

    public float MusicVolume
    {
        get;
        set => Note("MusicVolume", field = value);
    } = 1;

    public float EffectsVolume
    {
        get;
        set => Note("EffectsVolume", field = value);
    } = 1;

    public bool IsReady { get; private set; }
    public Reachability Reachability => Reachability.Local;

    public void Launch(ITournamentGuest game)
    {
        _guest = game;
        Note("Launch");
    }

    public void ReportScore(int running) => Note("ReportScore", running);

    public void ReportFinalScore(int score) => Note("ReportFinalScore", score);

    public int DrawNumber(int min, int max) => Draws.TryDequeue(out int number) ? number : _random.Next(min, max);

    public void Send(string kind, string? name, IReadOnlyList<KeyValuePair<string, object>> values)
    {
        var parts = new List<object?> { kind };
        if (name is not null)
            parts.Add(name);
        foreach (var (key, value) in values)
            parts.Add(string.Create(CultureInfo.InvariantCulture, $"{key}={value}"));
        Note("Send", [.. parts]);
    }

    public void Start(Action ready)
    {
        Note("Start");
        IsReady = true;
        ready();
    }

    public void ActivateApp() => Note("ActivateApp");

    public void Vibrate(Haptic kind) => Note("Vibrate", kind);

    public void Share(string title, string subject, string text) => Note("Share", title, subject, text);

    public void OpenAddress(string webAddress) => Note("OpenAddress", webAddress);

    public int FindIcon(string className, string icon) => 0;

    /// <summary>Begins a match before the next frame, or as soon as the game has launched the tournament.</summary>
    public void BeginMatch(TournamentMatch match) => _matches.Enqueue(match);

    public void BeginFrame()
    {
        if (_guest is null || !_matches.TryDequeue(out var match))
            return;
        _random = new Random(++_begun);
        _guest.MatchBegins(match);
    }

    private void Note(string operation, params object?[] values)
    {
        foreach (object? value in values)
            operation += string.Create(CultureInfo.InvariantCulture, $" {value}");
        Asked.Add(operation);
    }
}
