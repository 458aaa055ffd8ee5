namespace Zorlane.Host;

/// <summary>
/// Adjacent quads that can be drawn in one call. The material's colour is already part of the vertices. Meshes are also converted
/// to quads and only named here.
/// </summary>
public readonly record struct Batch(Material Material, Texture Texture, int FirstQuad, int Quads, Mesh? Mesh);
