using System.Numerics;

namespace Zorlane.Host;

public sealed class ParticleSystem : Drawable
{
    [FromTemplate] public List<Sprite> Sprites { get; set; } = [];
    [FromTemplate] public int Burst { get; set; } = default!;
    [FromTemplate] public float Rate { get; set; } = default!;
    [FromTemplate] public float Seconds { get; set; } = default!;
    [FromTemplate] public bool Loops { get; set; } = default!;
    [FromTemplate] public bool PlaysOnWake { get; set; } = default!;
    [FromTemplate] public Vector2 Life { get; set; } = default!;
    [FromTemplate] public Vector2 Speed { get; set; } = default!;
    [FromTemplate] public Vector2 Angle { get; set; } = default!;
    [FromTemplate] public Vector2 Size { get; set; } = default!;
    [FromTemplate] public Vector2 Spin { get; set; } = default!;
    [FromTemplate] public float Radius { get; set; } = default!;
    [FromTemplate] public float Gravity { get; set; } = default!;
    [FromTemplate] public float Drag { get; set; } = default!;
    [FromTemplate] public Curve? SizeOverLife { get; set; } = default!;
    [FromTemplate] public Curve? AlphaOverLife { get; set; } = default!;
    public bool IsPlaying { get; } = default!;
    public void Play() => throw null!;
    public void Stop() => throw null!;
    public void Clear() => throw null!;
    public Span<Particle> Particles => throw null!;
}
