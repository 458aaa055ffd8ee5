using System.Numerics;

namespace Zorlane.Host;

public readonly record struct Vertex(Vector2 Pixels, Vector2 Texture, uint Color);
