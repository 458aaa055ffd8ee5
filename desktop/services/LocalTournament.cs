using System.Globalization;
using Lumbrel.Backend;
using Lumbrel.Flow;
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

    /// <summary>Followed by the number of a level set: the level of its last match, counted from 0.</summary>
    private const string LevelKey = "LocalTournament.Level";

    private const long OwnId = 1;

    private ITournamentGuest? _guest;
    private Random _numbers = new();

    /// <summary>The level set of a match that hasn't drawn its level yet, or null.</summary>
    private int? _chosenSet;

    private static Preferences Preferences => GameHost.Current.Preferences;

    /// <summary>The music for the tournament's screens, if the package has this file.</summary>
    public string Music { get; set; } = "";

    public float MusicVolume { get; set; } = 1;

    public float EffectsVolume { get; set; } = 1;

    public void Launch(ITournamentGuest game)
    {
        _guest = game;
        int best = AgreeOnBest();
        string asks = Tell("Tournament.Welcome", "How hard should your match be?");
        Show(score: null, best == 0 ? asks : $"{TellBest(best)}\n{asks}");
    }

    public void ReportScore(int running)
    {
        // There are no other players to show the score to.
    }

    public void ReportFinalScore(int score)
    {
        bool isFirst = !Preferences.Has(BestKey);
        int best = Preferences.Get(BestKey, 0);
        if (isFirst || score > best)
        {
            Preferences.SetRecord(BestKey, score);
            Preferences.Save();
        }
        string says = isFirst ? Tell("Tournament.First", "Your first result. Can you beat it?")
            : score > best ? Tell("Tournament.Record", "Your best match so far!")
            : TellBest(best);
        Show(score, says);
    }

    public int DrawNumber(int min, int max)
    {
        if (_chosenSet is not { } set)
            return _numbers.Next(min, max);
        _chosenSet = null;
        return DrawLevel(set, min, max);
    }

    /// <summary>
    /// Returns the best score so far, or 0. The player's profile also keeps it. If a file was lost or the game was killed, the two
    /// may differ, and the higher score counts for both.
    /// </summary>
    private static int AgreeOnBest()
    {
        const int none = 1; // in a new profile
        var inProfile = LuPlayerManager.Data.AllTimeBestScore;
        int best = Preferences.Get(BestKey, 0);
        if (inProfile > best && inProfile > none)
            Preferences.SetRecord(BestKey, best = inProfile);
        else if (inProfile < best)
            inProfile.Value = best;
        return best;
    }

    /// <summary>Returns a text in the player's language.</summary>
    private static string Tell(string key, string english) => ZoLocalizationManager.Instance.LocalizedTextForKey(key, english, fallbackToEnglish: true) ?? english;

    private static string TellBest(int best) => Tell("Tournament.Best", "Your best is {0}.").FormatSafe(Write(best));

    private static string Write(int score) => score.ToString("N0", CultureInfo.CurrentCulture);

    private void Show(int? score, string says)
    {
        if (TournamentScreen.Open(score is { } points ? Write(points) : "", says) is not { } screen)
            return;
        (screen.Music, screen.MusicVolume) = (Music, MusicVolume);
        screen.PlayPressed += BeginMatch;
        screen.LeavePressed += () => _guest?.ScreensClose();
    }

    /// <summary>Draws any level of the set except the one that was played last.</summary>
    private int DrawLevel(int set, int min, int max)
    {
        int last = Preferences.Get(LevelKey + set, -1);
        bool isLeftOut = last >= min && last < max && max - min > 1;
        int level = _numbers.Next(min, isLeftOut ? max - 1 : max);
        if (isLeftOut && level >= last)
            level++;

        // New players begin with the first level of the simple set, whatever is drawn.
        bool isLesson = LuStateIntroducingPuzzle.IsLesson;
        Preferences.Set(LevelKey + (isLesson ? 1 : set), isLesson ? 0 : level);
        Preferences.Save();
        return level;
    }

    private void BeginMatch(int levelSet)
    {
        _chosenSet = levelSet;

        // In a tournament all players of a match get the same numbers, so each match has a sequence of its own.
        _numbers = new Random(Random.Shared.Next());
        _guest?.MatchBegins(new TournamentMatch(new Dictionary<string, string> { ["Complexity"] = levelSet.ToString(CultureInfo.InvariantCulture) }, [OwnId]));
    }
}
