namespace Zorlane.Host;

public readonly record struct Batch(Material Material, Texture Texture, int FirstQuad, int Quads, Mesh? Mesh);
