using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Tests.Config;

public sealed class ConfigManagerTests
{
    private sealed record Delivered(string Id, string Value) : IZoServerConfigData
    {
        public DateTime UpdatedAt => default;
    }

    private sealed class Service(params Delivered[] files) : IZoConfigService
    {
        public string Name() => "Test";
        public void Dispose() { }
        public void FetchConfigs(OnFetchConfigs onFetchConfigs) => onFetchConfigs(files, null);
        public void FetchConfigs(string[] configIdArray, OnFetchConfigs onFetchConfigs) => throw new NotSupportedException();
        public void FetchConfigsSince(DateTime sinceDate, OnFetchConfigs onFetchConfigs) => throw new NotSupportedException();
        public void FetchConfigsSince(DateTime sinceDate, string[] configIdArray, OnFetchConfigs onFetchConfigs) => throw new NotSupportedException();
    }

    private TestPackage _package = null!;

    [SetUp]
    public void StartApplication()
    {
        TestGame.Define();
        _package = new TestPackage(("Config/AppConfig", """{"MainClass":"Tested.Main","BundleVersion":"old"}"""));
        ZoApplication.Touch();
        ZoConfigManager.Touch();
    }

    [TearDown]
    public void Stop()
    {
        ZoConfigService.Instance.SetPeer(null);
        _package.Dispose();
    }

    [Test]
    public void WithoutAServiceNothingEverWaits()
    {
        ZoConfigService.Instance.SetPeer(new ZoNoopConfigService());
        ZoConfigManager.Start();
        Assert.That(ZoConfigManager.Instance.IsConfigReadyForPromotion, Is.False);
        ZoConfigManager.Instance.PromotePendingConfig();
        Assert.That(Directory.Exists(Path.Combine(GameHost.Current.Files.Cache, "ConfigStage")), Is.False);
    }

    [Test]
    public void NewConfigurationHoldsFromItsPromotion()
    {
        TestPackage.WriteLocal("Config/outdated", "{}");
        ZoConfigService.Instance.SetPeer(new Service(new("AppConfig", """{"BundleVersion":"new"}"""), new("other.zoconfig", "{}")));
        ZoConfigManager.Start();
        Assert.That((ZoConfigManager.Instance.IsConfigReadyForPromotion, ZoAppConfig.Instance.BundleVersion.Value), Is.EqualTo((true, "old")));

        ZoConfigManager.Instance.PromotePendingConfig();
        Assert.That((ZoConfigManager.Instance.IsConfigReadyForPromotion, ZoAppConfig.Instance.BundleVersion.Value), Is.EqualTo((false, "new")));
        Assert.That(File.Exists(TestPackage.LocalPath("Config/config-appconfig")), "named by the GUID of the file that it changes");
        Assert.That((File.Exists(TestPackage.LocalPath("Config/other")), File.Exists(TestPackage.LocalPath("Config/outdated"))), Is.EqualTo((true, false)));
    }

    [Test]
    public void FetchThatCannotBeSavedWholeIsDropped()
    {
        ZoConfigService.Instance.SetPeer(new Service(new("AppConfig", "{}"), new("../../outside", "{}")));
        ZoConfigManager.Start();
        Assert.That(ZoConfigManager.Instance.IsConfigReadyForPromotion, Is.False);
        Assert.That(ZoConfigManager.GetConfigServiceStagingFileList(), Is.Empty);
    }
}
