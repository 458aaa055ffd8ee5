using System.ComponentModel;
using System.Diagnostics;
using Zorlane.Host;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>What a desktop offers of a telephone's services.</summary>
internal sealed class LocalPlatform : IPlatform
{
    private const float NoteSeconds = 2.4f;

    public Reachability Reachability => Reachability.Local;

    public void Vibrate(Haptic kind)
    {
        // A desk stands still.
    }

    /// <summary>Into the clipboard, for the player to paste where it belongs. A short note says so.</summary>
    public void Share(string title, string subject, string text)
    {
        SDL_SetClipboardText(text);
        var host = GameHost.Current;
        if (host.Assets.Load<SceneObject>("Assets/Menus/Shared.prefab") is { } note)
            host.Scenes.Copy(note).Destroy(after: NoteSeconds);
    }

    /// <summary>In the player's browser. Anything but a web address could start a program.</summary>
    public void OpenAddress(string webAddress)
    {
        if (!Uri.TryCreate(webAddress, UriKind.Absolute, out var address) || (address.Scheme != Uri.UriSchemeHttps && address.Scheme != Uri.UriSchemeHttp))
            return;
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Win32Exception)
        {
            // No browser: the game goes on.
        }
    }

    public int FindIcon(string className, string icon) => 0;
}
