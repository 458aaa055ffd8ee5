using System.Numerics;

namespace Zorlane.Host;

public sealed class Screen
{
    internal Screen(GameHost host)
    {
    }

    /// <summary>The pixel where its camera shows the middle of an object.</summary>
    internal Vector2 Find(Transform it) => throw null!;

    public int Width { get; } = default!;
    public int Height { get; } = default!;
    public float Dpi { get; } = default!;
    public Pacing Pacing { get; set; } = default!;
    public Camera? MainCamera { get; } = default!;
    public Texture Capture() => throw null!;
    public void DrawOver(Material material, Mesh? mesh = null) => throw null!;
    public Texture Frame { get; } = default!;
    public Rect SafeArea { get; } = default!;
    public int AntiAliasing { get; set; } = default!;
    public Color AmbientSky { get; set; } = default!;
    public Color AmbientEquator { get; set; } = default!;
    public Color AmbientGround { get; set; } = default!;
}
