using System.Linq;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Tests;

public sealed class FileUtilsTests
{
    private string _folder = "";

    [SetUp]
    public void MakeFolder() => _folder = Directory.CreateTempSubdirectory("files").FullName;

    [TearDown]
    public void RemoveFolder()
    {
        ZoFile.RemoveReadonlyAttribute(At("source")); // Windows deletes no read-only file
        Directory.Delete(_folder, recursive: true);
    }

    [Test]
    public void FindsFilesOfAFolderBeforeThoseOfItsSubfolders()
    {
        foreach (string file in new[] { "a/2.txt", "a/.hidden", "1.txt", ".git/3.txt" })
        {
            ZoFileUtils.EnsureFolderPathExistsForFile(At(file));
            File.WriteAllText(At(file), "");
        }
        var found = ZoFileUtils.FindFiles(_folder, true, (string?)null);
        Assert.That(found[0], Is.EqualTo(At("1.txt")));
        Assert.That(ZoFileUtils.GetBareFilenamesFromPathList(found)!.Order(), Is.EqualTo(new[] { "1", "2", "3" }));
        Assert.That(ZoFileUtils.FindFiles([_folder], false, ["*.txt", "1*"]), Has.Count.EqualTo(2), "one pass for each pattern");
    }

    [Test]
    public void MovesOverWhatIsThere()
    {
        File.WriteAllText(At("old"), "old");
        File.WriteAllText(At("new"), "new");
        ZoFileUtils.MoveFile(At("new"), At("old"));
        ZoFileUtils.MoveFile(At("missing"), At("old"));
        Assert.That((File.ReadAllText(At("old")), File.Exists(At("new"))), Is.EqualTo(("new", false)));
    }

    [Test]
    public void CopyLeavesAReadOnlySourceReadOnly()
    {
        File.WriteAllText(At("source"), "x");
        File.WriteAllText(At("copy"), "old");
        ZoFile.SetReadonlyAttribute(At("source"));
        ZoFile.SetReadonlyAttribute(At("copy"));
        ZoFile.Copy(At("source"), At("copy"), overwrite: true);
        Assert.That((ZoFile.IsReadOnly(At("source")), ZoFile.IsReadOnly(At("copy")), File.ReadAllText(At("copy"))), Is.EqualTo((true, false, "x")));
    }

    [Test]
    public void LockedMeansOpenElsewhere()
    {
        File.WriteAllText(At("file"), "x");
        Assert.That((ZoFile.IsLocked(At("file")), ZoFile.IsLocked(At("missing"))), Is.EqualTo((false, false)));
        using (File.Open(At("file"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.That(ZoFile.IsLocked(At("file")));
    }

    [TestCase(3, "abc")]
    [TestCase(0, "")]
    [TestCase(100, "abcde")]
    public void CopiesSoManyBytes(long count, string expected)
    {
        var target = new MemoryStream();
        ZoFileUtils.CopyStreamToStream(new MemoryStream("abcde"u8.ToArray()), count, target);
        Assert.That(target.ToArray(), Is.EqualTo(System.Text.Encoding.UTF8.GetBytes(expected)));
    }

    [TestCase("abcd1", "abcd", -1, false)]
    [TestCase("abcd1", "abcd2", 4, true)]
    [TestCase("abc", "abc", 4, false)]
    public void ComparesBytes(string first, string second, long length, bool equal) =>
        Assert.That(ZoFileUtils.ByteArrayCompare(System.Text.Encoding.UTF8.GetBytes(first), System.Text.Encoding.UTF8.GetBytes(second), length), Is.EqualTo(equal));

    private string At(string path) => Path.Combine(_folder, path);
}
