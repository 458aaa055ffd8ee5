namespace Zorlane.Host;

/// <summary>
/// Neighbours in the list that can be drawn in one go. The material's colour is in the vertices already.
/// With a mesh there are no quads.
/// </summary>
public readonly record struct Batch(Material Material, Texture Texture, int FirstQuad, int Quads, Mesh? Mesh);
