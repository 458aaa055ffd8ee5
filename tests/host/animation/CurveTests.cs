/*
 * Checks a curve's values at, between and beyond its keys.
 */
namespace Zorlane.Host.Tests;

public sealed class CurveTests
{
    /// <summary>
    /// The keys are out of order on purpose. Half way from 0 to 2 the value is (1 + 5) / 2 plus 2 /
    /// 8 of the slope π/4.
    /// </summary>
    private static readonly Curve _curve = new(new CurveKey(2f, 5f, SlopeIn: 0f), new CurveKey(0f, 1f, SlopeOut: MathF.PI / 4f), new CurveKey(3f, 1f));

    [TestCase(-1f, 1f)]
    [TestCase(0f, 1f)]
    [TestCase(1f, 3f + MathF.PI / 16f, TestName = "Half way: the middle, and an eighth of the span for each slope")]
    [TestCase(2f, 5f)]
    [TestCase(2.5f, 3f)]
    [TestCase(9f, 1f)]
    public void ValueAtATime(float time, float expected) => Assert.That(_curve.Evaluate(time), Is.EqualTo(expected).Within(1e-5f));

    [Test]
    public void WithoutKeysItIsZero() => Assert.That(new Curve().Evaluate(3f), Is.Zero);
}
