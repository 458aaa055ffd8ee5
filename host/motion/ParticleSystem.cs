using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// Emits particles, in a burst or over time. Where a property is a range of two numbers, each particle gets a random value
/// between them.
/// </summary>
public sealed class ParticleSystem : Drawable
{
    private Particle[] _particles = [];
    private Look[] _looks = [];
    private int _count;
    private int _thrown;
    private int _sector;
    private float _time;
    private float _owed;
    private bool _isEmitting;

    [FromTemplate] public List<Sprite> Sprites { get; set; } = [];

    /// <summary>Particles emitted at once at the start.</summary>
    [FromTemplate] public int Burst { get; set; }

    /// <summary>Particles per second after the burst.</summary>
    [FromTemplate] public float Rate { get; set; }

    /// <summary>How long particles are emitted.</summary>
    [FromTemplate] public float Seconds { get; set; }

    /// <summary>Starts again after <see cref="Seconds"/>.</summary>
    [FromTemplate] public bool Loops { get; set; }

    /// <summary>Plays whenever the component is enabled.</summary>
    [FromTemplate] public bool PlaysOnWake { get; set; }

    /// <summary>Life span of a particle in seconds.</summary>
    [FromTemplate] public Vector2 Life { get; set; } = Vector2.One;

    /// <summary>Squares per second.</summary>
    [FromTemplate] public Vector2 Speed { get; set; }

    /// <summary>Direction of flight in degrees.</summary>
    [FromTemplate] public Vector2 Angle { get; set; } = new(0f, 360f);

    /// <summary>Factor on the sprite's own size.</summary>
    [FromTemplate] public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Degrees per second.</summary>
    [FromTemplate] public Vector2 Spin { get; set; }

    /// <summary>Particles start anywhere within this radius, or on its edge with <see cref="Outwards"/>.</summary>
    [FromTemplate] public float Radius { get; set; }

    /// <summary>Particles start on the edge of the radius, fly away from its middle and are turned in their direction of flight.</summary>
    [FromTemplate] public bool Outwards { get; set; }

    /// <summary>Initial angle of a particle in degrees, added to the direction of flight with <see cref="Outwards"/>.</summary>
    [FromTemplate] public Vector2 Turn { get; set; }

    /// <summary>Downward acceleration in squares per second squared.</summary>
    [FromTemplate] public float Gravity { get; set; }

    /// <summary>Same as <see cref="Body.Drag"/>.</summary>
    [FromTemplate] public float Drag { get; set; }

    /// <summary>A factor over the lifetime from 0 to 1.</summary>
    [FromTemplate] public Curve? SizeOverLife { get; set; }

    /// <summary>A factor over the lifetime from 0 to 1.</summary>
    [FromTemplate] public Curve? AlphaOverLife { get; set; }

    /// <summary>True while particles are emitted or alive.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The living particles, which the caller may change in place.</summary>
    public Span<Particle> Particles => _particles.AsSpan(0, _count);

    public void Play()
    {
        if (_isEmitting)
            return;
        (_time, _owed, _isEmitting, IsPlaying) = (0f, Burst, true, true);
    }

    /// <summary>
    /// Emits <see cref="Burst"/> particles now, where the system is now; earlier ones fly on. They get the given colour, unless
    /// the system has a colour of its own.
    /// </summary>
    public void Throw(Color color)
    {
        if (!IsSwitchedOn)
            return;
        var ink = (Color with { A = 1f }).IsNear(Color.White) ? color : Color.White;
        for (int i = 0; i < Burst; i++)
            Add(ink);
        _thrown += Burst;
        IsPlaying = true;
    }

    /// <summary>Stops emitting; living particles go on.</summary>
    public void Stop() => _isEmitting = false;

    /// <summary>Removes all particles at once.</summary>
    public void Clear() => (_count, _thrown) = (0, 0);

    internal override void Prepare()
    {
        // Reserve room for all particles that can live at once, so that the first burst of a match allocates nothing.
        MakeRoom(Burst + (int)MathF.Ceiling(Rate * Math.Min(Loops ? Life.Y : Seconds, Life.Y)));
        if (PlaysOnWake && ShouldBeOn)
            Play();
    }

    internal override void Join()
    {
        if (PlaysOnWake)
            Play();
        Host.ParticleSystems.Add(this);
    }

    internal override void Leave()
    {
        Host.ParticleSystems.Remove(this);
        Stop();
        Clear();
        IsPlaying = false;
    }

    internal void Advance()
    {
        if (!IsPlaying)
            return;
        float seconds = Host.Clock.Delta;
        Move(seconds);
        if (_isEmitting)
            Emit(seconds);
        if (_isEmitting || _count > 0)
            return;
        IsPlaying = false;
        for (int i = 0; i < Object.Components.Count; i++)
            Object.Components[i].OnParticlesGone();
    }

    internal override void Draw(Pen pen)
    {
        pen.MoveToWorld();
        for (int i = 0; i < _count; i++)
        {
            var (particle, look) = (_particles[i], _looks[i]);
            float age = 1f - particle.LifeLeft / particle.StartLife;
            float size = look.Size * (SizeOverLife?.Evaluate(age) ?? 1f);
            float alpha = AlphaOverLife?.Evaluate(age) ?? 1f;
            pen.Draw(look.Sprite, new Vector2(particle.Position.X, particle.Position.Y), look.Sprite.Size * size, look.Angle, look.Color with { A = look.Color.A * alpha });
        }
    }

    private void Move(float seconds)
    {
        // Particles thrown since the last frame are first drawn where they start.
        int kept = 0, moving = Math.Max(_count - _thrown, 0);
        for (int i = 0; i < moving; i++)
        {
            var particle = _particles[i];
            particle.LifeLeft -= seconds;
            if (particle.LifeLeft <= 0f)
                continue;
            var position = new Vector2(particle.Position.X, particle.Position.Y);
            var velocity = new Vector2(particle.Velocity.X, particle.Velocity.Y);
            Swing.Fly(ref position, ref velocity, new Vector2(0f, -Gravity), Drag, seconds);
            particle.Position = new Vector3(position, particle.Position.Z + particle.Velocity.Z * seconds);
            particle.Velocity = new Vector3(velocity, particle.Velocity.Z);
            _particles[kept] = particle;
            _looks[kept] = _looks[i] with { Angle = _looks[i].Angle + _looks[i].Spin * seconds };
            kept++;
        }
        for (int i = moving; i < _count; i++, kept++)
            (_particles[kept], _looks[kept]) = (_particles[i], _looks[i]);
        (_count, _thrown) = (kept, 0);
    }

    private void Emit(float seconds)
    {
        _owed += Rate * Math.Min(seconds, Math.Max(Seconds - _time, 0f));
        _time += seconds;
        for (; _owed >= 1f; _owed--)
            Add(Color.White);
        if (_time < Seconds)
            return;
        if (Loops && Seconds > 0f)
        {
            _time %= Seconds;
            _owed += Burst;
        }
        else
            _isEmitting = false;
    }

    private void Add(Color color)
    {
        float life = Draw(Life);
        if (Sprites.Count == 0 || life <= 0f)
            return;
        if (_count == _particles.Length)
            MakeRoom(Math.Max(4, 2 * _count));
        var random = Host.Random;
        float direction = Outwards && Burst > 1 ? DrawApart() : Draw(Angle);
        var (sin, cos) = MathF.SinCos(direction * (MathF.PI / 180f));
        var way = new Vector3(cos, sin, 0f);
        var place = way * Radius;
        if (!Outwards)
        {
            (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            place = new Vector3(cos, sin, 0f) * (Radius * MathF.Sqrt(random.NextSingle()));
        }

        // Direction and speed are given in local space, so that a turned or scaled system throws in its own direction and scale.
        ref readonly var world = ref Transform.World;
        var flight = Vector3.TransformNormal(way, world);
        _particles[_count] = new Particle
        {
            Position = Vector3.Transform(place, world),
            Velocity = flight * Draw(Speed),
            StartLife = life,
            LifeLeft = life,
        };
        float scale = MathF.Sqrt(world.M11 * world.M11 + world.M12 * world.M12);
        float angle = Draw(Turn) + (Outwards ? MathF.Atan2(flight.Y, flight.X) * (180f / MathF.PI) : 0f);
        _looks[_count] = new Look(Sprites[random.Next(Sprites.Count)], Draw(Size) * scale, angle, Draw(Spin), color);
        _count++;
    }

    /// <summary>Gives each particle of a burst a sector of its own: with random directions alone they would fly in clumps.</summary>
    private float DrawApart()
    {
        _sector = (_sector + 1) % Burst;
        return float.Lerp(Angle.X, Angle.Y, (_sector + Host.Random.NextSingle()) / Burst);
    }

    private void MakeRoom(int particles)
    {
        if (particles <= _particles.Length)
            return;
        Array.Resize(ref _particles, particles);
        Array.Resize(ref _looks, particles);
    }

    private float Draw(Vector2 range) => Host.Random.NextSingle(range.X, range.Y);

    private readonly record struct Look(Sprite Sprite, float Size, float Angle, float Spin, Color Color);
}
