namespace Zorlane.Host.Tests;

public sealed class SavedFileTests
{
    private PackageFolder _folder = null!;
    private string _file = null!;

    [SetUp]
    public void SetUp()
    {
        _folder = new PackageFolder();
        _file = Path.Combine(_folder.Location, "ida.zoconfig");
    }

    [TearDown]
    public void TearDown() => _folder.Dispose();

    [TestCase("1", null, 0, "1")]
    [TestCase(null, "2", 0, "2", TestName = "Killed during the very first save")]
    [TestCase("1", "2", 0, "2")]
    [TestCase("3", "2", -1, "3", TestName = "An older version of the game has saved since")]
    public void TheNewestContentCounts(string? main, string? next, int secondsLater, string expected)
    {
        var time = DateTime.UtcNow;
        Put(_file, main, time);
        Put(_file + ".next", next, time.AddSeconds(secondsLater));
        Assert.That(Read(), Is.EqualTo(expected));
    }

    [TestCase("nothing", "3", "")]
    [TestCase("write", "4", "")]
    [TestCase("copy", "3", "3")]
    [TestCase("move", "", "3")]
    [TestCase("delete", "", "")]
    [TestCase("return", "1", "")]
    public void ContentSavedWhileTheFileIsHeldReplacesItLater(string then, string left, string atTarget)
    {
        string target = Path.Combine(_folder.Location, "target.zoconfig");
        SavedFile.Write(_file, "1"u8);
        File.SetLastWriteTimeUtc(_file, DateTime.UtcNow.AddHours(1)); // the clock was set back since then
        using (new HeldFile(_file))
        {
            SavedFile.Write(_file, "2"u8);
            SavedFile.Write(_file, "3"u8);
            Assert.That(Read(), Is.EqualTo("3"));
        }
        switch (then)
        {
            case "write":
                SavedFile.Write(_file, "4"u8);
                break;
            case "copy":
                SavedFile.Copy(_file, target);
                break;
            case "move":
                SavedFile.Move(_file, target);
                break;
            case "delete":
                SavedFile.Delete(_file);
                break;
            case "return":
                Assert.That((SavedFile.TryReturnToOlder(_file), SavedFile.TryReturnToOlder(_file)), Is.EqualTo((true, false)));
                break;
        }
        Assert.That((Read(), Read(target)), Is.EqualTo((left, atTarget)));
    }

    /// <summary>A scanner looks at each new file for a moment.</summary>
    [Test]
    public void AfterALongLockEachSaveStillWaitsForAScanner()
    {
        int pauses = 0;
        SavedFile.Write(_file, "1"u8);
        using (new HeldFile(_file, () => pauses++))
        {
            SavedFile.Write(_file, "2"u8);
            int first = pauses;
            SavedFile.Write(_file, "3"u8);
            Assert.That((first, pauses), Is.EqualTo((9, 9)), "only the first save waits for a long lock");

            HeldFile scanned = null!;
            using (scanned = new HeldFile(_file + ".next", () =>
            {
                if (++pauses == 12)
                    scanned.Release();
            }))
                SavedFile.Write(_file, "4"u8);
            Assert.That((Read(), pauses), Is.EqualTo(("4", 12)));
        }
    }

    [Test]
    public void AFullDiskGivesUpItsReserve()
    {
        SavedFile.Write(_file, "1"u8);
        using var held = new HeldFile(_file);
        SavedFile.Write(_file, "2"u8);
        using var full = new HeldFile(_file + ".next");
        SavedFile.MakeRoom = full.Release;
        SavedFile.Write(_file, "3"u8);
        Assert.That((Read(), SavedFile.MakeRoom), Is.EqualTo(("3", (Action?)null)));
    }

    private static void Put(string file, string? content, DateTime time)
    {
        if (content is null)
            return;
        File.WriteAllText(file, content);
        File.SetLastWriteTimeUtc(file, time);
    }

    private string Read(string? file = null) => SavedFile.Exists(file ?? _file) ? File.ReadAllText(SavedFile.Find(file ?? _file)) : "";
}
