using System.Numerics;
using Zorlane.Host.Headless;

namespace Zorlane.Host.Tests;

public sealed class ParticleTests
{
    private HeadlessHost _test = null!;
    private ParticleSystem _sparks = null!;
    private int _gone;

    private sealed class Listener : Component
    {
        public Action? Heard { get; set; }
        protected internal override void OnParticlesGone() => Heard?.Invoke();
    }

    [SetUp]
    public void SetUp()
    {
        _test = new HeadlessHost();
        _gone = 0;
        _sparks = _test.Host.Scenes.Create("Sparks").Add<ParticleSystem>();
        _sparks.Object.Add<Listener>().Heard = () => _gone++;
        _sparks.Sprites.Add(new Sprite(new Texture(4, 4, new byte[64]), Vector2.One));
        _sparks.Life = new Vector2(0.5f);
        _sparks.Transform.LocalScale = new Vector3(2f, 2f, 1f);
    }

    [TearDown]
    public void TearDown() => _test.Dispose();

    [Test]
    public void ABurstFliesFallsAndIsOverOnce()
    {
        (_sparks.Burst, _sparks.Speed, _sparks.Angle, _sparks.Gravity) = (3, new Vector2(2f), new Vector2(90f), 10f);
        _sparks.Play();
        Assert.That(_sparks.IsPlaying, Is.True);
        _test.Step(16);
        Assert.That(_sparks.Particles.Length, Is.EqualTo(3));
        // They were thrown in the first of the 16 frames.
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
    public void OneThatPlaysOnWakePlaysWheneverItIsSwitchedOn()
    {
        (_sparks.PlaysOnWake, _sparks.Burst) = (true, 5);
        _sparks.Object.Active = false;
        _sparks.Object.Active = true;
        _test.Step();
        Assert.That(_sparks.Particles.Length, Is.EqualTo(5));
        _sparks.Object.Active = false;
        Assert.That((_sparks.IsPlaying, _sparks.Particles.Length, _gone), Is.EqualTo((false, 0, 0)));
    }
}
