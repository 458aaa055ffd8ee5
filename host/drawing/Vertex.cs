using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// A position in pixels from the window's lower left corner, texture coordinates from the texture's upper left one, and a
/// premultiplied colour with red in the lowest byte.
/// </summary>
public readonly record struct Vertex(Vector2 Pixels, Vector2 Texture, uint Color);
