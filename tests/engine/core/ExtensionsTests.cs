using Zorlane.Engine.Core;

namespace Zorlane.Engine.Tests;

public class ExtensionsTests
{
    [TestCase("LoadConfigFile", "Load Config File")]
    [TestCase("MyHTTPServer", "My HTTP Server")]
    [TestCase("ABc", "A Bc")]
    [TestCase("plain", "plain")]
    public void SplitsCamelCase(string value, string expected) => Assert.That(value.SplitCamelCase(), Is.EqualTo(expected));

    [TestCase(null, "\"\"")]
    [TestCase("", "\"\"")]
    [TestCase("\"", "\"")]
    [TestCase("a", "\"a\"")]
    [TestCase("\"a\"", "\"a\"")]
    public void WrapsInQuotes(string? value, string expected) => Assert.That(value.WrapInQuotes(), Is.EqualTo(expected));

    [TestCase("{0}", null, "{0}")]
    [TestCase("a {0,3} {{b}}", 5, "a   5 {b}")]
    [TestCase("{3}", 1, "{3}")]
    [TestCase("{\"json\": 1}", 1, "{\"json\": 1}")]
    [TestCase(null, 1, "")]
    public void FormatsWithoutFailing(string? format, object? argument, string expected) =>
        Assert.That(format.FormatSafe(argument), Is.EqualTo(expected));

    [Test]
    public void EscapesEachCharacterOnce() => Assert.That("<a&b>'\"".Escape(), Is.EqualTo("&lt;a&amp;b&gt;&apos;&quot;"));

    [Test]
    public void ConvertsEpochTimes()
    {
        var date = new DateTime(2026, 12, 25, 14, 39, 13, DateTimeKind.Utc);
        Assert.That(date.ToEpochTimeMilliseconds().FromEpochTimeMillisecondsToDate(), Is.EqualTo(date));
        Assert.That(date.ToLocalTime().ToEpochTimeMilliseconds(), Is.EqualTo(date.ToEpochTimeMilliseconds()));
        Assert.That(1.2347.FromEpochTimeSecondsToDate(), Is.EqualTo(DateTime.UnixEpoch.AddMilliseconds(1235)));
        Assert.That(date.ToStringWithKind(), Is.EqualTo("12/25/2026 14:39:13 (Utc)"));
    }

    [Test]
    public void CutsTimeSpansOffTowardZero()
    {
        Assert.That(ZoTimeSpanExtensions.Multiply(new TimeSpan(3), 0.5).Ticks, Is.EqualTo(1));
        Assert.That(ZoTimeSpanExtensions.Divide(new TimeSpan(-3), 2).Ticks, Is.EqualTo(-1));
    }

    [Test]
    public void LooksUpWithDefaultOrClearError()
    {
        Dictionary<string, int>? none = null;
        Assert.That(none.GetValue("a", 7), Is.EqualTo(7));
        Assert.That(() => new Dictionary<string, int>().GetValue("a"), Throws.Exception.With.Message.EqualTo("Missing value for key=a"));
    }

    [Test, SetCulture("sv-SE")]
    public void PointsAreWrittenAndHashedTheSameEverywhere()
    {
        Assert.That(new ZoPointInt2d(3, -1).ToString(), Is.EqualTo("(3,-1)"));
        Assert.That(new ZoPointInt3d(1, 2, 3).GetHashCode(), Is.EqualTo(321));
        Assert.That(ZoPointInt2d.Up + ZoPointInt2d.Down, Is.EqualTo(ZoPointInt2d.Zero));
    }
}
