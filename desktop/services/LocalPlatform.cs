using System.ComponentModel;
using System.Diagnostics;
using Zorlane.Host;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>The platform services of a telephone, as far as a desktop has them.</summary>
internal sealed class LocalPlatform : IPlatform
{
    private const float NoteSeconds = 2.4f;

    public Reachability Reachability => Reachability.Local;

    public void Vibrate(Haptic kind)
    {
        // Desktops can't vibrate.
    }

    /// <summary>Copies the text to the clipboard, for the player to paste anywhere, and shows a short note about it.</summary>
    public void Share(string title, string subject, string text)
    {
        SDL_SetClipboardText(text);
        var host = GameHost.Current;
        if (host.Assets.Load<SceneObject>("Assets/Menus/Shared.prefab") is { } note)
            host.Scenes.Copy(note).Destroy(after: NoteSeconds);
    }

    /// <summary>Opens a web address in the player's browser. Other addresses are refused, since they could start a program.</summary>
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
            // Without a browser nothing happens.
        }
    }

    public int FindIcon(string className, string icon) => 0;
}
