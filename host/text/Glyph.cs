using System.Numerics;

namespace Zorlane.Host;

/// <summary>A character's box relative to the pen on the baseline, and how far the pen advances, as shares of the font's size.</summary>
internal readonly record struct Glyph(Vector2 Low, Vector2 High, Vector2 UpperLeft, Vector2 LowerRight, float Advance);
