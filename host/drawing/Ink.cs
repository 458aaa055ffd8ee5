namespace Zorlane.Host;

/// <summary>Converts colours to the format of vertices.</summary>
internal static class Ink
{
    /// <summary>Returns the premultiplied colour. Without <paramref name="covers"/> its alpha is 0, so that it is added to what is behind.</summary>
    public static uint Of(Color color, bool covers = true)
    {
        float alpha = Math.Clamp(color.A, 0, 1);
        return ToByte(color.R * alpha) | ToByte(color.G * alpha) << 8 | ToByte(color.B * alpha) << 16 | (covers ? ToByte(alpha) << 24 : 0);
    }

    public static Color Mix(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    private static uint ToByte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
