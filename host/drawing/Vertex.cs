using System.Numerics;

namespace Zorlane.Host;

/// <summary>Pixels from the window's lower left corner; texture points from the texture's upper left one; colour premultiplied, red in the lowest byte.</summary>
public readonly record struct Vertex(Vector2 Pixels, Vector2 Texture, uint Color);
