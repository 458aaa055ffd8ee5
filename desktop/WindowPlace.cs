using System.Text.Json;
using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>How large the player left the window. Without a size it gets the usual one.</summary>
internal readonly record struct WindowPlace(int Width, int Height, bool IsMaximised)
{
    /// <summary>A file that isn't there or can't be read says nothing.</summary>
    public static WindowPlace Read(string file)
    {
        try
        {
            return JsonSerializer.Deserialize<WindowPlace>(Files.WhenFree(() => File.ReadAllBytes(file)));
        }
        catch (Exception e) when (e is IOException or JsonException or UnauthorizedAccessException)
        {
            return default;
        }
    }

    public void Write(string file)
    {
        try
        {
            Files.Replace(file, JsonSerializer.SerializeToUtf8Bytes(this));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next start has the usual size then.
        }
    }
}
