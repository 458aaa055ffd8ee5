namespace Zorlane.Host;

/// <summary>
/// Consecutive quads that can be drawn in one call. The material's colour is already in the vertices. A mesh has also been
/// converted to quads and is named for reference only.
/// </summary>
public readonly record struct Batch(Material Material, Texture Texture, int FirstQuad, int Quads, Mesh? Mesh);
