using System.Numerics;

namespace Zorlane.Host;

/// <summary>Triangles drawn over the window. Positions and texture coordinates both go from 0, 0 at the lower left to 1, 1.</summary>
public sealed record Mesh(string Name, Vector3[] Positions, Vector2[] TexturePoints, int[] Triangles);
