using System.Numerics;

namespace Zorlane.Host;

/// <summary>A character's box, seen from the pen on the line, and how far the pen moves; in parts of the font's size.</summary>
internal readonly record struct Glyph(Vector2 Low, Vector2 High, Vector2 UpperLeft, Vector2 LowerRight, float Advance)
{
    public bool IsEmpty => Low == High;
}
