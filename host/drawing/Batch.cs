namespace Zorlane.Host;

/// <summary>
/// Neighbours in the list that can be drawn in one go. The material's colour is in the vertices already.
/// A mesh was turned into quads, too, and is only named.
/// </summary>
public readonly record struct Batch(Material Material, Texture Texture, int FirstQuad, int Quads, Mesh? Mesh);
