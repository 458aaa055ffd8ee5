using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests.Config;

internal sealed class ConfigDownloadTests : WebTest
{
    private protected override PackageFolder Fill(PackageFolder package) => package
        .Add("Config/AppConfig.zoconfig", """{ "MainClass": "Tested.Main", "BundleVersion": "old", "ConfigDownloads": "downloads" }""")
        .Add("Config/ConfigDownloads.zoconfig", """{ "Configs": ["all.zoa", "AppConfig.zoconfig"] }""")
        .Add("BuildArtifacts/AssetLookupTable.zoconfig", """
            { "LookupTable": { "app": "Assets/StreamingAssets/Config/AppConfig.zoconfig", "downloads": "Assets/StreamingAssets/Config/ConfigDownloads.zoconfig" } }
            """);

    [SetUp]
    public void StartApplication()
    {
        TestGame.Define();
        ZoApplication.Touch();
        ZoConfigService.Instance.SetPeer(new ZoNoopConfigService());
        ZoConfigManager.Touch();
    }

    [TearDown]
    public void ForgetService() => ZoConfigService.Instance.SetPeer(null);

    [TestCase("""{ "BundleVersion": "new" }""", "{}", true, TestName = "Good files")]
    [TestCase("<html>Welcome</html>", "{}", false, TestName = "A page in place of a file")]
    [TestCase("[[[[[[", "{}", false, TestName = "Garbage")]
    [TestCase("{}", "<html>", false, TestName = "Garbage in an archive")]
    [TestCase("{}", null, false, TestName = "A broken archive")]
    public void DownloadedConfigurationHoldsWhenAllOfItIsGood(string file, string? archived, bool isGood)
    {
        byte[] archive = archived is null ? [1, 2, 3] : Pack(archived);
        using var server = new LoopbackServer(heard => heard.Path.EndsWith(".zoa", StringComparison.Ordinal) ? new Reply(200, archive) : Reply.Text(file));
        Assert.That(Fetch(server), Is.Null);
        Assert.That(server.Heard.Select(heard => heard.Path), Is.EquivalentTo(new[] { "/live/Config/all.zoa", "/live/Config/AppConfig.zoconfig" }));

        Manager.IsConfigServiceReadyForPromotion = true;
        Manager.PromotePendingConfig();
        Assert.That(ZoAppConfig.Instance.BundleVersion.Value, Is.EqualTo(isGood ? "new" : "old"));
        Assert.That(File.Exists(Path.Combine(_host.Host.Files.Persistent, "Config/extra.zoconfig")), Is.EqualTo(isGood));

        // Valid files are already staged. The invalid ones are requested again.
        string? answer = Fetch(server);
        Assert.That(answer, isGood ? Does.StartWith("Skipping config download fetch") : Is.Null);
        Assert.That(server.Heard, Has.Length.EqualTo(isGood ? 2 : 3));
    }

    [Test]
    public void AFailedDownloadIsNeverReady()
    {
        using var server = new LoopbackServer(heard => heard.Path.Contains("all") ? new Reply(404) : Reply.Text("{}"));
        string? answer = null;
        Manager.IsConfigServiceReadyForPromotion = true;
        Manager.Cdn = new() { ServerUrl = server.Url };
        Manager.TryStartFetchDownloadableConfigs(error => answer = error?.Message);
        string? second = null;
        Manager.TryStartFetchDownloadableConfigs(error => second = error?.Message);
        Assert.That((second, Manager.IsConfigReadyForPromotion), Is.EqualTo(("Config download already active", false)));
        StepUntil(() => answer is not null);
        Assert.That((answer, Manager.IsConfigReadyForPromotion), Is.EqualTo(("The server answered 404.", false)));
    }

    private static ZoConfigManager Manager => ZoConfigManager.Instance;

    private string? Fetch(LoopbackServer server)
    {
        Manager.Cdn = new ZoServerSettings { ServerUrl = server.Url + "live/" };
        bool isDone = false;
        string? answer = null;
        Manager.TryStartFetchDownloadableConfigs(error => (isDone, answer) = (true, error?.Message));
        StepUntil(() => isDone);
        return answer;
    }

    private static byte[] Pack(string text)
    {
        using var stream = new MemoryStream();
        byte[] bytes = System.Text.Encoding.UTF8.GetBytes(text);
        using (var writer = new ZoArchiveWriter(stream))
            writer.Write(new MemoryStream(bytes), bytes.Length, "Config/extra.zoconfig", "extra");
        return stream.ToArray();
    }
}
