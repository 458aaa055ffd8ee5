using System.Linq;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Tests;

public class ZoRandomGeneratorTests
{
    // The seeded generator of .NET returns the same integers, so the test compares with it. It can't be copied, which is why the
    // game has its own.
    [TestCase(0)]
    [TestCase(12345)]
    [TestCase(-77)]
    [TestCase(int.MaxValue)]
    [TestCase(int.MinValue)]
    public void DrawsTheKnownSequence(int seed)
    {
        var oracle = new Random(seed);
        var generator = new ZoRandomGenerator(seed);
        for (int i = 0; i < 500; i++)
        {
            Assert.That(generator.Range(-3, 97), Is.EqualTo(oracle.Next(-3, 97)));
            Assert.That(generator.Range(int.MinValue, int.MaxValue), Is.EqualTo(oracle.Next(int.MinValue, int.MaxValue)));
            Assert.That(generator.value, Is.EqualTo((float)oracle.NextDouble()));
        }
    }

    [Test]
    public void ACopyGoesOnAsItsSourceDoes()
    {
        var source = new ZoRandomGenerator(5);
        for (int i = 0; i < 60; i++)
            source.Range(0, 10);
        var copy = new ZoRandomGenerator(source);
        int[] ahead = [.. Enumerable.Range(0, 100).Select(_ => copy.Range(0, 1000))];
        Assert.That(Enumerable.Range(0, 100).Select(_ => source.Range(0, 1000)), Is.EqualTo(ahead));
        Assert.That(copy.Seed, Is.EqualTo(5));
    }

    [Test]
    public void AnEmptyRangeTakesAStepAndAReversedOneFails()
    {
        var generator = new ZoRandomGenerator(1);
        var other = new ZoRandomGenerator(1);
        Assert.That(generator.Range(5, 5), Is.EqualTo(5));
        other.Range(0, 100);
        Assert.That(generator.Range(0, 100), Is.EqualTo(other.Range(0, 100)));
        Assert.That(() => generator.Range(2, 1), Throws.InstanceOf<ArgumentOutOfRangeException>());
    }
}
