using System.Numerics;

namespace Zorlane.Host;

public sealed record Mesh(string Name, Vector3[] Positions, Vector2[] TexturePoints, int[] Triangles);
