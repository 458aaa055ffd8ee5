using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Tests;

public sealed class FilePathTests
{
    [TestCase(ZoHostFolderTypes.StreamingAssets, "", "A", ".zoconfig", "A.zoconfig", "A.zoconfig")]
    [TestCase(ZoHostFolderTypes.Resources, "", "A", ".zoconfig", "A", "[Resources]/A.zoconfig")]
    [TestCase(ZoHostFolderTypes.StreamingAssets, "Config\\Puzzles", "S01", "", "Config/Puzzles/S01", "Config/Puzzles/S01")]
    [TestCase(ZoHostFolderTypes.StreamingAssets, "/Config", "A", ".b", "Config/A.b", "Config/A.b")]
    [TestCase(ZoHostFolderTypes.ScenePath, "Assets/Scenes", "Menu", ".host", "Assets/Scenes/Menu.host", "Assets/Scenes/Menu.host")]
    public void BecomesPathAndText(ZoHostFolderTypes type, string folders, string name, string extension, string path, string text)
    {
        var file = new ZoHostFilePath(type, folders, name, extension);
        Assert.That((file.GetPath(), file.ToString()), Is.EqualTo((path, text)));
    }

    [TestCase(null, "A", ".b", "Expected relativeFolders to not be null.")]
    [TestCase("Assets", "A", ".b", "Do not include the \"Assets\" folder in the path")]
    [TestCase("Assets/", "A", ".b", "Do not include the \"Assets\" folder in the path")]
    [TestCase("", null, ".b", "Expected fileName to not be null.")]
    [TestCase("", "/A", ".b", "fileName should not be rooted (remove any '/' from the start)")]
    [TestCase("", "A", null, "Expected fileExtension to not be null.")]
    public void RefusesWithReason(string? folders, string? name, string? extension, string message) =>
        Assert.That(() => new ZoHostFilePath(ZoHostFolderTypes.ScenePath, folders!, name!, extension!), Throws.Exception.With.Message.EqualTo(message));

    [Test]
    public void ComparesByPlaceNotByBundle()
    {
        var plain = new ZoHostFilePath(ZoHostFolderTypes.PersistentDataPath, "Assets", "A", ".b");
        var bundled = new ZoHostFilePath(ZoHostFolderTypes.PersistentDataPath, "Assets", "A", ".b", "pieces");
        Assert.That(bundled == plain && bundled.GetHashCode() == plain.GetHashCode());
        Assert.That(bundled.CopyWithFileName("A").AssetBundleName, Is.Null);
        Assert.That(plain != plain.CopyWithFileName("B"));
        Assert.That((default(ZoHostFilePath).IsUnset(), plain.IsUnset()), Is.EqualTo((true, false)));
    }

    [TestCase("Assets/StreamingAssets/Config/A.b", "Config/A.b")]
    [TestCase("Assets/Resources/StreamingAssets/A.b", "A.b")]
    [TestCase("C:\\game\\Assets\\Resources\\Texts\\A.b", "Texts/A.b")]
    [TestCase("/game/Assets/Art/A.b", "Assets/Art/A.b")]
    [TestCase("else/where", "else/where")]
    public void ConformsProjectPaths(string path, string expected) => Assert.That(ZoFileUtils.ConformEditorPathsToRelative(path), Is.EqualTo(expected));

    [TestCase("a/Assets/b", "Assets", true, "Assets/b")]
    [TestCase("a/Assets", "Assets", false, "")]
    [TestCase("a/assets/b", "Assets", true, "a/assets/b")]
    public void TruncatesAtFolder(string path, string folder, bool include, string expected) =>
        Assert.That(ZoFileUtils.TruncatePath(path, folder, include), Is.EqualTo(expected));
}
