using Zorlane.Engine.Config;

namespace Zorlane.Engine.Tests.Config;

public sealed class SynchronisationTests
{
    private const ZoValueSource Changed = ZoValueSource.UnsavedChanges | ZoValueSource.RequiresUpload;

    [Test]
    public void ChangesWaitForTheirUpload()
    {
        var profile = new Synchronised().Take("""{"Gold":1}""");
        profile.Gold.Value = 5;
        profile.Local.Value = 7;
        Assert.That((profile.Gold.Source, profile.Local.Source), Is.EqualTo((Changed, ZoValueSource.UnsavedChanges)));

        string saved = profile.ToJsonString(0);
        profile.SetDidPersistData(ZoValueSource.AppBundle);
        Assert.That(saved, Does.Contain("""_sync":{"Gold":true,"Local":true}"""));
        Assert.That((profile.Gold.Source, profile.Source), Is.EqualTo((ZoValueSource.AppBundle, ZoValueSource.AppBundle | ZoValueSource.RequiresUpload)));
        Assert.That(profile.ToJsonString(0), Is.EqualTo(saved), "saving isn't uploading");

        var loaded = new Synchronised().Take(saved);
        Assert.That((loaded.Gold.RequiresUpload(dirtyOnly: true), loaded.Hammers.RequiresUpload(dirtyOnly: true)), Is.EqualTo((true, false)));
        Assert.That(loaded.ToJsonString(0, ZoValueSource.RequiresUpload), Is.EqualTo("""{"Gold":5}"""));
        Assert.That(loaded.Gold.RequiresUpload(dirtyOnly: true), Is.False);
    }

    [Test]
    public void ValueOutsideASynchronisedTreeIsNeverUploaded()
    {
        var number = new ZoInt(1) { Value = 2 };
        Assert.That((number.Source, number.RequiresUpload(dirtyOnly: false)), Is.EqualTo((ZoValueSource.UnsavedChanges, false)));
    }

    [TestCase(1000, 0, 0, 900, "900 0 0")]
    [TestCase(900, 0, 0, 1000, "900 0 100")]
    [TestCase(5, 10, 0, 2, "0 10 -8")]
    [TestCase(5, 0, 0, -3, "0 0 0")]
    public void CounterSpendsItsSeedFirst(int seed, int bank, int offset, int value, string parts)
    {
        var counter = Counter(seed, bank, offset);
        counter.Value = value;
        Assert.That($"{counter.GetSeed()} {counter.GetBank()} {counter.GetOffset()}", Is.EqualTo(parts));
        Assert.That(counter.ClampedAmount, Is.EqualTo(Math.Min(value, 0)));
    }

    [TestCase(-8, "0 7 0 -8")]
    [TestCase(4, "5 14 0 4")]
    [TestCase(-2, "3 10 0 -2")]
    public void UploadFoldsTheOffsetIntoTheBank(int offset, string parts)
    {
        var profile = new Synchronised();
        profile.Hammers.Take($$"""{"Seed":5,"Bank":10,"Offset":{{offset}}}""");
        var counter = profile.Hammers;
        var node = (ZoJsonObject)counter.Encode(ZoValueSource.ForceUploadAll)!;
        Assert.That($"{counter.GetSeed()} {counter.GetBank()} {counter.GetOffset()} {counter.GetAppliedOffset()}", Is.EqualTo(parts));
        Assert.That(node["Offset"], Is.Null);
    }

    [Test]
    public void LastUploadedChangeCountsAgainAfterAConflict()
    {
        var counter = Counter(0, 20, 0);
        counter.AppliedOffset.Value = -8;
        ZoItemCounter.ReapplyLastAppliedOffsetDuringDecode = true;
        counter.Take("""{"Bank":30}""", ZoValueSource.Downloaded);
        ZoItemCounter.ReapplyLastAppliedOffsetDuringDecode = false;
        Assert.That((counter.Value, counter.GetAppliedOffset()), Is.EqualTo((22, 0)));
        Assert.That(counter.Take("50", ZoValueSource.Downloaded).GetBank(), Is.EqualTo(50));
        Assert.That(2.0 <= counter && counter >= 2.0);
    }

    private static ZoItemCounter Counter(int seed, int bank, int offset) =>
        new ZoItemCounter(ZoValidityChecks.Positive).Take($$"""{"Seed":{{seed}},"Bank":{{bank}},"Offset":{{offset}}}""");
}
