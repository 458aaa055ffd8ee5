using System.Numerics;

namespace Zorlane.Host.Tests;

public sealed class ParticleTests : HostTest
{
    private ParticleSystem _sparks = null!;
    private int _gone;

    private sealed class Listener : Component
    {
        public Action? Heard { get; set; }
        protected internal override void OnParticlesGone() => Heard?.Invoke();
    }

    [SetUp]
    public void MakeSparks()
    {
        _gone = 0;
        _sparks = _test.Host.Scenes.Create("Sparks").Add<ParticleSystem>();
        _sparks.Object.Add<Listener>().Heard = () => _gone++;
        _sparks.Sprites.Add(new Sprite(new Texture(4, 4, new byte[64]), Vector2.One));
        _sparks.Life = new Vector2(0.5f);
        _sparks.Transform.LocalScale = new Vector3(2f, 2f, 1f);
    }

    [Test]
    public void ABurstFliesFallsAndIsOverOnce()
    {
        (_sparks.Burst, _sparks.Speed, _sparks.Angle, _sparks.Gravity) = (3, new Vector2(2f), new Vector2(90f), 10f);
        _sparks.Play();
        Assert.That(_sparks.IsPlaying, Is.True);
        _test.Step(16);
        Assert.That(_sparks.Particles.Length, Is.EqualTo(3));
        // The particles were emitted in the first of the 16 frames.
        Assert.That(_sparks.Particles[0].Position.Y, Is.EqualTo(4f * 0.25f - 5f * 0.25f * 0.25f).Within(1e-3f));
        Assert.That(_sparks.Particles[0].Velocity.Y, Is.EqualTo(4f - 2.5f).Within(1e-3f));
        _test.Step(30);
        Assert.That((_sparks.IsPlaying, _sparks.Particles.Length, _gone), Is.EqualTo((false, 0, 1)));
    }

    [Test]
    public void AStreamComesAtItsRateUntilItIsStopped()
    {
        (_sparks.Rate, _sparks.Seconds, _sparks.Loops) = (60f, 0.5f, true);
        _sparks.Play();
        _test.Step(90);
        Assert.That(_sparks.Particles.Length, Is.EqualTo(30).Within(1));
        _sparks.Stop();
        Assert.That(_sparks.IsPlaying, Is.True, "the last ones still live");
        _test.Step(35);
        Assert.That((_sparks.IsPlaying, _gone), Is.EqualTo((false, 1)));
    }

    [Test]
    public void ASystemThatPlaysOnWakePlaysWheneverItIsEnabled()
    {
        (_sparks.PlaysOnWake, _sparks.Burst) = (true, 5);
        _sparks.Object.Active = false;
        _sparks.Object.Active = true;
        _test.Step();
        Assert.That(_sparks.Particles.Length, Is.EqualTo(5));
        _sparks.Object.Active = false;
        Assert.That((_sparks.IsPlaying, _sparks.Particles.Length, _gone), Is.EqualTo((false, 0, 0)));
    }

    [TestCase(0f, 90f, TestName = "Sparks that fly outwards are turned the way they fly")]
    [TestCase(-30f, 60f, TestName = "Sparks that fly outwards may be turned further")]
    public void OutwardsSparks(float turn, float drawn)
    {
        (_sparks.Outwards, _sparks.Burst, _sparks.Speed, _sparks.Radius) = (true, 3, new Vector2(3f), 0.5f);
        (_sparks.Angle, _sparks.Turn) = (new Vector2(45f), new Vector2(turn));
        _sparks.Transform.LocalAngles = new Vector3(0f, 0f, 45f);
        _sparks.Throw(Color.White);
        _test.Step();
        foreach (var spark in _sparks.Particles)
        {
            Assert.That((spark.Position - new Vector3(0f, 1f, 0f)).Length(), Is.EqualTo(0f).Within(1e-4f), "on the edge, twice as large");
            Assert.That((spark.Velocity - new Vector3(0f, 6f, 0f)).Length(), Is.EqualTo(0f).Within(1e-4f));
        }
        var side = _test.Drawn.Vertices[1].Pixels - _test.Drawn.Vertices[0].Pixels;
        Assert.That(MathF.Atan2(side.Y, side.X) * 180f / MathF.PI - 90f, Is.EqualTo(drawn).Within(0.1f));
    }

    [Test]
    public void OneSystemThrowsFromManyPlacesInManyColours()
    {
        (_sparks.Burst, _sparks.Life) = (1, new Vector2(0.1f));
        _sparks.Throw(new Color(1f, 0f, 0f));
        _sparks.Transform.Position = new Vector3(3f, 0f, 0f);
        _sparks.Throw(new Color(0f, 1f, 0f));
        _test.Step();
        Assert.That((_sparks.Particles[0].Position.X, _sparks.Particles[1].Position.X), Is.EqualTo((0f, 3f)));
        Assert.That((_test.Drawn.Vertices[0].Color, _test.Drawn.Vertices[4].Color), Is.EqualTo((0xFF0000FF, 0xFF00FF00)));
        _test.Step(10);
        Assert.That((_sparks.IsPlaying, _gone), Is.EqualTo((false, 1)));

        _sparks.Color = new Color(0f, 0f, 1f);
        _sparks.Throw(new Color(1f, 0f, 0f));
        _test.Step();
        Assert.That(_test.Drawn.Vertices[0].Color, Is.EqualTo(0xFFFF0000), "it keeps a colour of its own");
    }
}
