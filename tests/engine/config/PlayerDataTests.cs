using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests.Config;

public sealed class PlayerDataTests
{
    private sealed class Profile(string playerId) : ZoPlayerData(playerId, ZoValidityChecks.Optional, PlayerDataFolderName)
    {
        public readonly ZoInt Gold = new(0);
        public readonly ZoInt Volume = new ZoInt(5).DisableSync();
        public readonly ZoString Title = new(ZoValidityChecks.Optional);
        public readonly ZoItemCounter Hammers = new(ZoValidityChecks.Positive);

        public void Add(int gold)
        {
            Gold.Value += gold;
            SaveIfDirty();
        }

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
    [TestCase("{\"Gold\":\"many\",\"Volume\":3}")]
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

    [TestCase(false, 5000)]
    [TestCase(true, 1, TestName = "A profile that was removed while it was in use is saved anew")]
    public void WaitsForAProfileThatIsInUseElsewhere(bool isRemoved, int gold)
    {
        using var package = new TestPackage(("Config/None", "{}"));
        TestPackage.WriteLocal("PlayerData/anna", """{"Gold":5000}""");
        string file = TestPackage.LocalPath("PlayerData/anna");
        using (var busy = new BusyFile(file, pauses: 2))
            Assert.That(Profile.Load("anna").Gold.Value, Is.EqualTo(5000));

        Profile profile;
        using (var busy = new BusyFile(file, pauses: int.MaxValue))
        {
            profile = Profile.Load("anna");
            profile.Gold.Value = 1;
            profile.Volume.Value = 2;
            Assert.That(profile.SaveIfDirty, Throws.InstanceOf<IOException>());
        }
        if (isRemoved)
            File.Delete(file);
        Assert.That(profile.SaveIfDirty());
        profile = Profile.Load("anna");
        Assert.That((profile.Gold.Value, profile.Volume.Value, Directory.GetFiles(Path.GetDirectoryName(file)!).Length), Is.EqualTo((gold, 2, 1)));
    }

    [Test]
    public void KeepsWhatWasPlayedWhileTheProfileWasHeld()
    {
        using var package = new TestPackage(("Config/None", "{}"));
        TestPackage.WriteLocal("PlayerData/anna", """{"Gold":5000}""");
        string file = TestPackage.LocalPath("PlayerData/anna");
        using (new HeldFile(file))
            new Profile("anna").Take("""{"Gold":5000}""").Add(-1000);
        Assert.That(Profile.Load("anna").Gold.Value, Is.EqualTo(4000));

        File.WriteAllText(file + ".next", "{ broken");
        Assert.That(Profile.Load("anna").Gold.Value, Is.EqualTo(5000), "better the content before than none");
    }

    [Test]
    public void AValueThatNobodySetIsNeverWritten()
    {
        using var package = new TestPackage(("Config/None", "{}"));
        var profile = Profile.Load("anna");
        for (int gold = 1; gold <= 2; gold++)
        {
            profile.Gold.Value = gold;
            profile.SaveIfDirty();
        }
        Assert.That(File.ReadAllText(TestPackage.LocalPath("PlayerData/anna")), Does.Not.Contain("Title").And.Not.Contain("null"));
        Assert.That(profile.Title.IsUndefined);
    }

    [Test]
    public void ReadsOnBehindAnEmptyValueOfAnotherVersion()
    {
        using var package = new TestPackage(("Config/None", "{}"));
        TestPackage.WriteLocal("PlayerData/anna", """{"Forgotten":null,"Gold":5000}""");
        Assert.That(Profile.Load("anna").Gold.Value, Is.EqualTo(5000));
    }

    [Test]
    public void ACounterThatWasSavedAsNullCountsAgain()
    {
        using var package = new TestPackage(("Config/None", "{}"));
        TestPackage.WriteLocal("PlayerData/anna", """{"Hammers":null}""");
        foreach (int hammers in (int[])[3, 4])
        {
            var profile = Profile.Load("anna");
            profile.Hammers.Value = hammers;
            profile.SaveIfDirty();
            Assert.That(Profile.Load("anna").Hammers.Value, Is.EqualTo(hammers));
        }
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
