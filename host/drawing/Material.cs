using System.Numerics;

namespace Zorlane.Host;

public sealed class Material : Asset
{
    public Material(string shader) => throw null!;
    [FromTemplate] public string Shader { get; set; } = default!;
    [FromTemplate] public Texture? Texture { get; set; } = default!;
    [FromTemplate] public Color Color { get; set; } = default!;
    [FromTemplate] public Vector2 TextureOffset { get; set; } = default!;
    public Vector4 this[string name] { get => throw null!; set => throw null!; }
}
