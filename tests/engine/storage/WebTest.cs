using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;
using Zorlane.Host.Headless;

namespace Zorlane.Engine.Tests;

/// <summary>A game with a web server. The test steps it by hand and waits for its transfers between two frames.</summary>
internal abstract class WebTest
{
    private string _package = "";

    protected HeadlessHost Host { get; private set; } = null!;
    protected RecordedLog Log { get; private set; } = null!;

    protected string Cache => Host.Host.Files.Cache;

    /// <summary>Additional members of the application's configuration.</summary>
    protected virtual string Settings => "";

    [SetUp]
    public void Open()
    {
        _package = Directory.CreateTempSubdirectory("package").FullName;
        Place("Config/AppConfig.zoconfig", "{ \"BuildNumber\": 7" + Settings + " }");
        PlaceFiles();
        Host = new HeadlessHost(_package);
        Log = new RecordedLog();
    }

    [TearDown]
    public void Close()
    {
        Log.Dispose();
        Host.Dispose();
        Directory.Delete(_package, recursive: true);
    }

    protected virtual void PlaceFiles()
    {
    }

    /// <summary>Adds a file to the package.</summary>
    protected void Place(string path, string text)
    {
        path = Path.Combine(_package, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>
    /// Sets a short limit for servers that never answer. All others keep the usual 30 seconds, because the machine may be busy.
    /// </summary>
    protected static void WaitAtMost(ZoTimeSpan limit, double seconds) => limit.SetValueInternal(TimeSpan.FromSeconds(seconds), ZoValueSource.LocalTest);

    protected void StepUntil(Func<bool> isDone)
    {
        for (int frame = 0; !isDone(); frame++)
        {
            Assert.That(frame, Is.LessThan(1000), "it never ends");
            Assert.That(ZoNetwork.Instance.Transfers.Wait(TimeSpan.FromSeconds(60)), "a transfer never ends");
            Host.Step();
        }
    }
}
