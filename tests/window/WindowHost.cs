using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Lumbrel.Desktop;
using Zorlane.Host;

namespace Lumbrel.Window.Tests;

/// <summary>The host in a real window, stepped by a test.</summary>
internal sealed class WindowHost : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("window-").FullName;
    private (int Width, int Height, byte[] Pixels) _picture;

    public WindowHost(int width = 540, int height = 960)
    {
        Window = new SdlWindow(Title, new WindowPlace(width, height, false));
        GlRenderer? renderer = null;
        renderer = new GlRenderer(Window.Gl, pacing =>
        {
            _picture = renderer!.Read();
            Window.Pacer.Show(pacing);
        });
        Host = new GameHost(new HostDevices(Window, renderer, new SoundDevice(), _folder, Path.Combine(_folder, "persistent"), Path.Combine(_folder, "cache")) { Log = TextWriter.Null });
        Window.Frame = _ => Host.Step(1 / 60.0);
        Host.Log.Received += (text, _, kind) =>
        {
            if (kind is LogKind.Error or LogKind.Exception)
                Errors.Add(text);
        };
    }

    public GameHost Host { get; }

    public SdlWindow Window { get; }

    public List<string> Errors { get; } = [];

    private static string Title => $"Test {Environment.ProcessId}";

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Window.Pump();
            Window.Play();
        }
    }

    /// <summary>Steps until the condition is met. Outside events may take a while on a busy machine.</summary>
    public void StepUntil(Func<bool> condition)
    {
        const double patience = 30;
        var waited = Stopwatch.StartNew();
        while (!condition() && waited.Elapsed.TotalSeconds < patience)
            Step();
        Assert.That(condition(), Is.True, "The condition was never met.");
    }

    /// <summary>Creates an object from the JSON of a template.</summary>
    public SceneObject Read(string template)
    {
        var made = Host.Assets.ReadText(template, "Read");
        Host.Scenes.Place(made, parent: null);
        return made;
    }

    /// <summary>The colour that the window shows beside an object's middle, as "rrggbb".</summary>
    public string ShownAt(string name, float right)
    {
        var it = Host.Scenes.FindObject(name)!.Transform;
        var pixels = Host.Screen.Find(it) + new Vector2(right * Host.Screen.PixelsPerUnit(it), 0);
        int at = ((_picture.Height - 1 - (int)pixels.Y) * _picture.Width + (int)pixels.X) * 4;
        return Convert.ToHexStringLower(_picture.Pixels.AsSpan(at, 3));
    }

    /// <summary>
    /// Lets xdotool act as the player while the window continues to run. In its commands, "%1" stands for the window and "XY" for
    /// the object's position in it.
    /// </summary>
    public void Act(string commands, SceneObject? at = null)
    {
        var pixels = at is null ? Vector2.Zero : Host.Screen.Find(at.Transform);
        string filled = commands.Replace("XY", string.Create(CultureInfo.InvariantCulture, $"{(int)pixels.X} {Host.Screen.Height - (int)pixels.Y}"), StringComparison.Ordinal);
        using var player = Display.TryStart("xdotool", $"search --name \"^{Title}$\" {filled}");
        while (!player.HasExited)
            Step();
        Assert.That(player.ExitCode, Is.Zero);
    }

    public void Dispose()
    {
        Host.Dispose();
        Window.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
