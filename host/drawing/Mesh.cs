using System.Numerics;

namespace Zorlane.Host;

/// <summary>Triangles over the window: positions from 0, 0 (lower left) to 1, 1.</summary>
public sealed record Mesh(string Name, Vector3[] Positions, Vector2[] TexturePoints, int[] Triangles);
