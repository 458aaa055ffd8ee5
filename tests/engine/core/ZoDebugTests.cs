using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Tests;

public class ZoDebugTests
{
    [Test]
    public void WarningsUseTheirOwnChannelInDevelopmentOnly([Values] bool development)
    {
        using var log = new RecordedLog { IsDevelopmentBuild = development };
        ZoDebug.WarnProd("a {0} b {1}", null, 5);
        Assert.That(log.Lines.Single().Kind, Is.EqualTo(development ? LogKind.Warning : LogKind.Log));
        Assert.That(log.Lines.Single().Text, Does.EndWith("a null b 5"));
    }

    [Test]
    public void LogsExceptionsEvenWhenThereIsNone()
    {
        using var log = new RecordedLog();
        ZoDebug.LogException(null);
        ZoDebug.LogException(new InvalidOperationException("no gem"));
        Assert.That(log.Lines.Select(line => line.Text), Is.EqualTo(new[] { "null: ", "null", "System.InvalidOperationException: no gem", "no gem" })
            .Using<string>((actual, expected) => actual.EndsWith(expected, StringComparison.Ordinal)));
    }

    [Test]
    public void APrefixIsLeftOutForOneLineOnly()
    {
        using var log = new RecordedLog();
        ZoDebug.LogEditor("bare", addPrefix: false);
        ZoDebug.LogProd("{0}");
        Assert.That(log.Lines[0].Text, Is.EqualTo("bare"));
        Assert.That(log.Lines[1].Text, Does.EndWith(" - {0}"));
    }

    [Test]
    public void AFailedCheckIsHeardAndStopsNothing()
    {
        var heard = new List<string>();
        ZoAssert.FailureHeard = heard.Add;
        ZoAssert.IsTrue(true);
        ZoAssert.AssertIsNotNull(null, "No {0} for {1}", "gem", null);
        ZoAssert.AssertIsNotNull(null, "No gem", 1, null, 2);
        ZoAssert.AssertRange(7, 1, 5);
        ZoAssert.AssertRange(7, 1, 5, "Bad row", 7);
        ZoAssert.StartsWith("abc", "b");
        ZoAssert.IsNotNullOrEmpty("");
        ZoAssert.FailureHeard = null;
        Assert.That(heard, Is.EqualTo(new[]
        {
            "Assertion Failed: No gem for ",
            "No gem, 1, null, 2",
            "Assertion Failed: Expected int \"7\" to be in range [1, 5].",
            "Bad row, 7",
            "Assertion Failed: Expected string \"abc\" to start with \"b\"",
            "Expected value to not be empty.",
        }));
    }
}
