using System.Diagnostics;
using System.Numerics;
using Lumbrel.Desktop;
using Zorlane.Host;

namespace Lumbrel.Window.Tests;

/// <summary>The host in a real window, stepped by a test.</summary>
internal sealed class WindowHost : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("window-").FullName;
    private readonly SdlWindow _window;

    public WindowHost(int width = 540, int height = 960, string? package = null)
    {
        _window = new SdlWindow($"Test {Environment.ProcessId}", new WindowPlace(width, height, false));
        Renderer = new GlRenderer(_window.Gl, pacing =>
        {
            (Picture.Width, Picture.Height, Picture.Pixels) = Renderer!.Read();
            _window.Pacer.Show(pacing);
        });
        Host = new GameHost(new HostDevices(_window, Renderer, new SoundDevice(), package ?? _folder, Path.Combine(_folder, "persistent"), Path.Combine(_folder, "cache")) { Log = TextWriter.Null });
        Host.Log.Received += (text, _, kind) => Errors.AddRange(kind is LogKind.Error or LogKind.Exception ? [text] : Array.Empty<string>());
    }

    public GameHost Host { get; }

    public GlRenderer Renderer { get; }

    public List<string> Errors { get; } = [];

    /// <summary>The last frame, upper row first.</summary>
    public (int Width, int Height, byte[] Pixels) Picture;

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
            Host.Step(1 / 60.0);
    }

    /// <summary>The colour that the window shows at a pixel, from the lower left corner.</summary>
    public Color ColorAt(Vector2 pixels)
    {
        int at = ((Picture.Height - 1 - (int)pixels.Y) * Picture.Width + (int)pixels.X) * 4;
        return new Color(Picture.Pixels[at] / 255f, Picture.Pixels[at + 1] / 255f, Picture.Pixels[at + 2] / 255f);
    }

    /// <summary>Lets a program act as the player, while the window goes on. It gets the window's name.</summary>
    public void Act(string command)
    {
        using var player = Process.Start("xdotool", command.Replace("WINDOW", $"search --name \"^Test {Environment.ProcessId}$\"", StringComparison.Ordinal));
        while (!player.HasExited)
            Step();
        Step(3);
    }

    public void Dispose()
    {
        Host.Dispose();
        _window.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
