using System.Globalization;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>
/// The tournament without its servers: a small screen that starts matches and shows their results. The player's own best score
/// takes the place of a rival. Nothing is sent anywhere.
/// </summary>
internal sealed class LocalTournament : ITournament
{
    private const string BestKey = "LocalTournament.Best";
    private const long OwnId = 1;

    private ITournamentGuest? _guest;
    private Random _numbers = new();

    /// <summary>The music for the tournament's screens, if the package has this file.</summary>
    public string Music { get; set; } = "";

    public float MusicVolume { get; set; } = 1;

    public float EffectsVolume { get; set; } = 1;

    public void Launch(ITournamentGuest game)
    {
        _guest = game;
        int best = GameHost.Current.Preferences.Get(BestKey, 0);
        string asks = Tell("Tournament.Welcome", "How hard shall your match be?");
        Show(score: null, best == 0 ? asks : $"{TellBest(best)}\n{asks}");
    }

    public void ReportScore(int running)
    {
        // There are no other players to show the score to.
    }

    public void ReportFinalScore(int score)
    {
        var preferences = GameHost.Current.Preferences;
        int best = preferences.Get(BestKey, 0);
        if (score > best)
        {
            preferences.SetRecord(BestKey, score);
            preferences.Save();
        }
        string says = best == 0 ? Tell("Tournament.First", "Your first result. Can you beat it?")
            : score > best ? Tell("Tournament.Record", "Your best match so far!")
            : TellBest(best);
        Show(score, says);
    }

    public int DrawNumber(int min, int max) => _numbers.Next(min, max);

    /// <summary>Returns a text in the player's language.</summary>
    private static string Tell(string key, string english) => ZoLocalizationManager.Instance.LocalizedTextForKey(key, english, fallbackToEnglish: true) ?? english;

    private static string TellBest(int best) => Tell("Tournament.Best", "Your best is {0}.").FormatSafe(Write(best));

    private static string Write(int score) => score.ToString("N0", CultureInfo.CurrentCulture);

    private void Show(int? score, string says)
    {
        var host = GameHost.Current;
        if (host.Assets.Load<SceneObject>(TournamentScreen.Template) is not { } template)
        {
            host.Log.Write(LogKind.Error, $"The package has no {TournamentScreen.Template}, so no match can be started.");
            return;
        }
        var shown = host.Scenes.Copy(template);
        shown.KeepAcrossScenes();
        var screen = shown.Add<TournamentScreen>();
        screen.Fill(score is { } points ? Write(points) : "", says);
        screen.PlayMusic(Music, MusicVolume);
        screen.PlayPressed += BeginMatch;
        screen.LeavePressed += () => _guest?.ScreensClose();
    }

    private void BeginMatch(int levelSet)
    {
        // In a tournament all players of a match get the same numbers, so each match has a sequence of its own.
        _numbers = new Random(Random.Shared.Next());
        _guest?.MatchBegins(new TournamentMatch(new Dictionary<string, string> { ["Complexity"] = levelSet.ToString(CultureInfo.InvariantCulture) }, [OwnId]));
    }
}
