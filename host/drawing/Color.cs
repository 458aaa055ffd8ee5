using System.Globalization;

namespace Zorlane.Host;

/// <summary>Red, green, blue and opacity, each from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White => new(1f, 1f, 1f);

    /// <summary>Reads "#rrggbb" or "#rrggbbaa".</summary>
    public static bool TryParse(string text, out Color color)
    {
        color = default;
        if (text.Length is not (7 or 9) || text[0] != '#')
            return false;
        if (!uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint parts))
            return false;
        if (text.Length == 7)
            parts = (parts << 8) | 0xff;
        color = new Color((parts >> 24) / 255f, (parts >> 16 & 0xff) / 255f, (parts >> 8 & 0xff) / 255f, (parts & 0xff) / 255f);
        return true;
    }

    /// <summary>Returns true if the two colours look the same.</summary>
    public bool IsNear(Color other)
    {
        var (r, g, b, a) = (R - other.R, G - other.G, B - other.B, A - other.A);
        return r * r + g * g + b * b + a * a < 1e-6f;
    }

    /// <summary>Returns a mixture with another colour. The share is clamped to 0 to 1.</summary>
    public Color Blend(Color to, float share)
    {
        share = Math.Clamp(share, 0f, 1f);
        return new Color(R + (to.R - R) * share, G + (to.G - G) * share, B + (to.B - B) * share, A + (to.A - A) * share);
    }
}
