using System.Numerics;

namespace Zorlane.Host.Tests;

public sealed class BodyTests : HostTest
{
    private Body _body = null!;

    [SetUp]
    public void MakeBody()
    {
        var parent = _test.Host.Scenes.Create("Reel");
        parent.Transform.Position = new Vector3(10f, 0f, 0f);
        _body = _test.Host.Scenes.Create("Gem", parent.Transform).Add<Body>();
    }

    private static void AssertNear(Vector2 actual, Vector2 expected, float within = 2e-3f) =>
        Assert.That(Vector2.Distance(actual, expected), Is.LessThan(within), $"{actual} instead of {expected}");

    [Test]
    public void AThrowFollowsItsParabola()
    {
        _body.Mass = 2f;
        _body.GravityScale = 4f;
        _body.Spin = 90f;
        _body.Push(new Vector2(6f, 10f));
        _test.Step(60);
        AssertNear(_body.Position, new Vector2(10f + 3f, 5f - 0.5f * 4f * 9.81f), 1e-2f);
        AssertNear(_body.Velocity, new Vector2(3f, 5f - 4f * 9.81f), 1e-2f);
        Assert.That(_body.Transform.LocalAngles.Z, Is.EqualTo(90f).Within(0.1f));
    }

    [Test]
    public void DragEatsSpeed()
    {
        _body.GravityScale = 0f;
        _body.Drag = 2f;
        _body.Velocity = new Vector2(4f, 0f);
        _test.Step(60);
        AssertNear(_body.Velocity, new Vector2(4f * MathF.Exp(-2f), 0f));
        AssertNear(_body.Position, new Vector2(10f + 2f * (1f - MathF.Exp(-2f)), 0f));
        _test.Step(600);
        Assert.That(_body.IsAsleep, Is.True);
    }

    [TestCase(2f, 0.25f)]
    [TestCase(2f, 1f)]
    [TestCase(1f, 3f, TestName = "A tough spring creeps back")]
    [TestCase(200f, 0.5f, TestName = "No spring is too stiff for the step")]
    public void ASpringSwingsAsItShould(float frequency, float damping)
    {
        var spring = _body.Object.Add<Spring>();
        (spring.Frequency, spring.Damping) = (frequency, damping);
        _body.GravityScale = 0f;
        _body.Position = new Vector2(12f, 0f);
        _test.Step(12);

        // The same equation in very small steps.
        double x = 2.0, v = 0.0, w = Math.Tau * frequency;
        const int steps = 2_000_000;
        for (int i = 0; i < steps; i++)
        {
            v += (-w * w * x - 2.0 * damping * w * v) * (0.2 / steps);
            x += v * (0.2 / steps);
        }
        AssertNear(_body.Position, new Vector2(10f + (float)x, 0f));
    }

    [Test]
    public void ItFallsAsleepAtRestAndWakesWhenPushed()
    {
        var spring = _body.Object.Add<Spring>();
        (spring.Frequency, spring.Damping) = (5f, 0.5f);
        _body.GravityScale = 0f;
        _body.Push(new Vector2(16f, 0f));
        float farthest = 0f;
        for (int i = 0; i < 120; i++)
        {
            _test.Step();
            farthest = MathF.Max(farthest, _body.Position.X - 10f);
        }
        Assert.That(farthest, Is.EqualTo(0.28f).Within(0.02f));
        Assert.That((_body.IsAsleep, _body.Position), Is.EqualTo((true, new Vector2(10f, 0f))));

        _body.Transform.Parent!.Position = new Vector3(20f, 0f, 0f);
        _test.Step();
        Assert.That((_body.IsAsleep, _body.Position), Is.EqualTo((true, new Vector2(20f, 0f))), "a parent takes it along");
        _body.Pull(new Vector2(50f, 0f));
        _test.Step();
        Assert.That(_body.IsAsleep, Is.False);
        Assert.That(_body.Position.X, Is.GreaterThan(20f));
    }
}
