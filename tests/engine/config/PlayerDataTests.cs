using System.Linq;
using Zorlane.Engine.Config;

namespace Zorlane.Engine.Tests.Config;

public sealed class PlayerDataTests
{
    private sealed class Profile(string playerId) : ZoPlayerData(playerId, ZoValidityChecks.Optional, PlayerDataFolderName)
    {
        public readonly ZoInt Gold = new(0);
        public readonly ZoInt Volume = new ZoInt(5).DisableSync();

        public static Profile Load(string playerId)
        {
            var profile = new Profile(playerId);
            profile.LoadCombined(ZoValidationMode.Fix, verbose: true);
            return profile;
        }
    }

    [Test]
    public void SavesOnlyWhatChanged()
    {
        using var package = new TestPackage(("Config/None", "{}"));
        var profile = Profile.Load("anna");
        Assert.That(profile.SaveIfDirty(), Is.False);
        profile.Gold.Value = 7;
        Assert.That((profile.SaveIfDirty(), profile.SaveIfDirty()), Is.EqualTo((true, false)));
        Assert.That(File.ReadAllText(TestPackage.LocalPath("PlayerData/anna")), Is.EqualTo("""{"Gold":7,"Volume":5,"_sync":{"Gold":true}}"""));
        Assert.That(Profile.Load("anna").Gold.Value, Is.EqualTo(7));

        profile.DeleteAllLocalFiles();
        Assert.That(File.Exists(TestPackage.LocalPath("PlayerData/anna")), Is.False);
        Assert.That(profile.DeleteCachedSyncRequest(verbose: true), Is.False);
        Assert.That(package.Lines.Last(), Does.EndWith("Player Data Sync: Delete cached sync request for player=anna"));
    }

    [TestCase("{\"Gold\": 5000, \"Vol")]
    [TestCase("[]")]
    [TestCase("\0\0\0\0\0\0")]
    public void KeepsAProfileThatItCannotRead(string damaged)
    {
        using var package = new TestPackage(("Config/None", "{}"));
        TestPackage.WriteLocal("PlayerData/anna", damaged);
        var profile = Profile.Load("anna");
        profile.Gold.Value = 1;
        profile.SaveIfDirty();
        profile.Gold.Value = 2;
        profile.SaveIfDirty();

        string folder = Path.GetDirectoryName(TestPackage.LocalPath("PlayerData/anna"))!;
        string kept = Directory.GetFiles(folder, "anna-*.damaged").Single();
        Assert.That(File.ReadAllText(kept), Is.EqualTo(damaged));
        Assert.That(Profile.Load("anna").Gold.Value, Is.EqualTo(2));
    }

    [Test]
    public void KeepsItsOwnValuesWhenAServersCopyReplacesIt()
    {
        using var package = new TestPackage(("Config/None", "{}"));
        var profile = new Profile("anna").Take("""{"Gold":1,"Volume":9,"Extra":1}""");
        profile.MergeRule = ZoMergeRule.Replace;
        profile.Take("""{"Gold":50}""", ZoValueSource.Downloaded);
        Assert.That((profile.Gold.Value, profile.Volume.Value, profile.ContainsKey("Extra"), profile.MergeRule), Is.EqualTo((50, 9, false, ZoMergeRule.Replace)));
    }

    [Test]
    public void PlayerIdsNameNoFolders() => Assert.That(() => new Profile("../anna"), Throws.TypeOf<ZoValidationException>());
}
