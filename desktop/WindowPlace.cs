using System.Text.Json;
using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>The window's size from the last run. Without one it depends on the screen.</summary>
internal readonly record struct WindowPlace(int Width, int Height, bool IsMaximised)
{
    private const int TallWidth = 540, TallHeight = 960;
    private const float WideShape = 16f / 9f, ShareOfScreen = 0.75f;

    /// <summary>The ratio of width to height from which on a screen gets the wide window instead of the tall one.</summary>
    private const float LeastWideScreen = 1.5f;

    /// <summary>Room for the title bar and the lower border, at a content scale of 1.</summary>
    private const int FrameRoom = 48;

    /// <summary>Returns the size of the window's inside for a screen's usable area and content scale. 0 x 0 means an unknown screen.</summary>
    public (int Width, int Height) FitInto(int screenWidth, int screenHeight, float scale)
    {
        scale = MathF.Max(1, scale);
        if (screenWidth <= 0 || screenHeight <= 0)
            return Width > 0 ? (Width, Height) : ((int)(TallWidth * scale), (int)(TallHeight * scale));

        float room = screenHeight - FrameRoom * scale;
        if (Width > 0)
            return Shrink(Width, Height, screenWidth, room);
        if (screenWidth < LeastWideScreen * screenHeight)
            return Shrink(TallWidth * scale, TallHeight * scale, screenWidth, room);
        float height = ShareOfScreen * MathF.Min(screenHeight, screenWidth / WideShape);
        return ((int)(height * WideShape), (int)height);
    }

    /// <summary>Returns the default if the file is missing or can't be read.</summary>
    public static WindowPlace Read(string file)
    {
        try
        {
            return JsonSerializer.Deserialize<WindowPlace>(Files.WhenFree(SavedFile.Find(file), File.ReadAllBytes));
        }
        catch (Exception e) when (e is JsonException || Files.IsUnavailable(e))
        {
            return default;
        }
    }

    /// <summary>Reduces the size to fit the screen and keeps its shape.</summary>
    private static (int Width, int Height) Shrink(float width, float height, float mostWidth, float mostHeight)
    {
        float factor = MathF.Min(1, MathF.Min(mostWidth / width, mostHeight / height));
        return ((int)(width * factor), (int)(height * factor));
    }

    public void Write(string file)
    {
        try
        {
            SavedFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(this));
        }
        catch (Exception e) when (Files.IsUnavailable(e))
        {
            // The next start then uses the default size.
        }
    }
}
