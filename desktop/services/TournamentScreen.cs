using System.Numerics;
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>The tournament's screen. It closes when one of its buttons is pressed.</summary>
internal sealed class TournamentScreen : Component
{
    public const string Template = "Assets/Menus/Tournament.prefab";

    /// <summary>The button that starts a match of the simple set.</summary>
    public const string Simple = "Simple";

    /// <summary>In seconds. Escape pressed sooner was meant for the tally, and would close the result before the player has seen it.</summary>
    private const float TimeToSeeResult = 1;

    /// <summary>The buttons that start a match, from the simple to the complex set.</summary>
    private static readonly string[] _sets = [Simple, "Moderate", "Complex"];

    private double _listensAt;

    /// <summary>Raised with the number of the level set for the match.</summary>
    public event Action<int>? PlayPressed;

    public event Action? LeavePressed;

    /// <summary>The music's file, or "". It begins with the screen's first frame, which never comes if the game is about to end.</summary>
    public string Music { get; set; } = "";

    public float MusicVolume { get; set; } = 1;

    /// <summary>Shows the screen. If it is missing or damaged, no match could ever be started: the game ends, and null is returned.</summary>
    /// <param name="score">The score of the last match, or "" if there was none.</param>
    /// <param name="says">A text about the score.</param>
    public static TournamentScreen? Open(string score, string says)
    {
        var host = GameHost.Current;
        if (host.Assets.Load<SceneObject>(Template) is not { } template)
        {
            ZoPackageDamage.Report(Template);
            return null;
        }
        var shown = host.Scenes.Copy(template);
        shown.KeepAcrossScenes();
        var screen = shown.Add<TournamentScreen>();
        try
        {
            screen.TakeButtons();
            screen.Fill(score, says);
            return screen;
        }
        catch (InvalidOperationException e)
        {
            ZoPackageDamage.Report(Template, e);
            return null;
        }
    }

    private void Fill(string score, string says)
    {
        Find<Label>("Score").Text = score;
        Find<Label>("Says").Text = says;
        var cup = Find<Picture>("Cup").Transform;
        if (score == "")
            return;
        cup.LocalPosition += new Vector3(-2.05f, 0f, 0f); // makes room for the result
        _listensAt = Host.Clock.Now + TimeToSeeResult;
    }

    private void TakeButtons()
    {
        for (int i = 0; i < _sets.Length; i++)
        {
            int set = i + 1;
            Find<Button>(_sets[i]).Clicked += () => End(() => PlayPressed?.Invoke(set));
        }
        Find<Button>("Leave").Clicked += () => End(LeavePressed);
    }

    protected override void OnStart()
    {
        if (Music == "" || Host.Assets.Load<Sound>($"Assets/Music/{Path.ChangeExtension(Music, ".sound")}") is not { } music)
            return;
        var voice = Object.Add<Voice>();
        (voice.Sound, voice.Volume, voice.Loops) = (music, MusicVolume, true);
        voice.Play();
    }

    protected override void OnUpdate()
    {
        if (Host.Keys.WentDown(Key.Escape) && Host.Clock.Now >= _listensAt)
            End(LeavePressed);
    }

    private void End(Action? answer)
    {
        Object.Destroy();
        answer?.Invoke();
    }

    private T Find<T>(string name) where T : Component =>
        Object.GetAll<T>(below: true).Find(part => part.Name == name) ?? throw new InvalidOperationException($"{Template} has no {typeof(T).Name} \"{name}\".");
}
