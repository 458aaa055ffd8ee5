using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>The tournament's screen. It goes as soon as one of its buttons was pressed.</summary>
internal sealed class TournamentScreen : Component
{
    public const string Template = "Assets/Start/Tournament.prefab";

    public event Action? PlayPressed;

    public event Action? LeavePressed;

    public void Fill(string score, string says)
    {
        Find<Label>("Score").Text = score;
        Find<Label>("Says").Text = says;
    }

    public void PlayMusic(string file, float volume)
    {
        if (file == "" || Host.Assets.Load<Sound>($"Assets/Sounds/{Path.ChangeExtension(file, ".sound")}") is not { } music)
            return;
        var voice = Object.Add<Voice>();
        (voice.Sound, voice.Volume, voice.Loops) = (music, volume, true);
        voice.Play();
    }

    protected override void OnWake()
    {
        Find<Button>("Play").Clicked += () => End(PlayPressed);
        Find<Button>("Leave").Clicked += () => End(LeavePressed);
    }

    protected override void OnUpdate()
    {
        if (Host.Keys.WentDown(Key.Escape))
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
