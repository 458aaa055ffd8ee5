using System.Linq;
using Zorlane.Engine.Config;

namespace Zorlane.Engine.Tests.Config;

public sealed class CheckerTests
{
    [TestCase("""{"MaxFps":"Sixty"}""", "")]
    [TestCase("""{"MaxFps":"sixty"}""", "1 MaxFps: unknown Fps \"sixty\", expected one of PlatformDefault, Unlimited, Fifteen, Twenty, Thirty, Sixty")]
    [TestCase("{\n  \"MaxFps\":\"Sixty\",\n  \"vsync\":true\n}", "3 : unknown member \"vsync\", expected one of MaxFps, Vsync, Strict")]
    [TestCase("{\n  \"MaxFps\":\"Sixty\",\n  \"Vsync\":1\n}", "3 Vsync: Expected=Bool; Found=Number")]
    [TestCase("{\"MaxFps\":\"Sixty\",\n\"Vsync\":true,\n\"Vsync\":false}", "3 : \"Vsync\" stands there more than once; only the last one counts")]
    [TestCase("{}", "1 MaxFps: Required value has not been set")]
    [TestCase("{\n  \"MaxFps\":", "2 : ")]
    public void SaysWhereAndWhat(string text, string fault)
    {
        using var package = new TestPackage(("Config/RefreshRate", text));
        var faults = ZoConfigChecker.CheckPackage().Where(found => found.File == "Config/RefreshRate.zoconfig").Select(found => $"{found.Line} {found.Place}: {found.Message}");
        Assert.That(string.Join('\n', faults), fault.EndsWith(' ') ? Does.StartWith(fault) : Is.EqualTo(fault));
    }

    [Test]
    public void FindsTheClassOfAFileByWhoRefersToIt()
    {
        using var package = new TestPackage(
            ("Config/AppConfig", """{"MainClass":"X","DefaultRefreshRate":"config-fast","LocalizationConfig":"config-fast","AudioMixer":"","BuildNumber":1.5}"""),
            ("Config/Fast", """{"MaxFps":"x"}"""),
            ("Config/Forgotten", "{}"));
        var faults = ZoConfigChecker.CheckPackage().Select(found => $"{found.File}: {found.Place}: {found.Message}").ToArray();
        Assert.That(faults, Has.Some.EqualTo("Config/AppConfig.zoconfig: BuildNumber: 1.5 is not a whole number, expected one like 1"));
        Assert.That(faults, Has.Some.EqualTo("Config/AppConfig.zoconfig: LocalizationConfig: config-fast is a ZoRefreshRate, expected a ZoLocalizationConfig"));
        Assert.That(faults, Has.Some.StartsWith("Config/Fast.zoconfig: MaxFps: unknown Fps"));
        Assert.That(faults, Has.Some.EqualTo("Config/Forgotten.zoconfig: : no other file refers to this one, so the game never reads it"));
    }

    [TestCase("{", 1)]
    [TestCase("{}", 3, TestName = "Files are forgotten only if all others could be read")]
    public void OneFaultOfSyntaxIsOneFault(string text, int faults)
    {
        using var package = new TestPackage(("Config/RefreshRate", text), ("Config/Fast", "{}"), ("Config/Slow", "{}"));
        Assert.That(ZoConfigChecker.CheckPackage(), Has.Count.EqualTo(faults));
    }
}
