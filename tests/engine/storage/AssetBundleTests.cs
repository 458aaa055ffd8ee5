using System.Linq;
using Zorlane.Engine.Storage;
using Zorlane.Host;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

public sealed class AssetBundleTests : HostTest
{
    private const string Shipped = "BuildArtifacts/AssetBundles/Android/";

    /// <summary>
    /// "board" depends on "pieces", which depends on "board" again. "extra" isn't shipped. "torn" depends on an unknown bundle.
    /// </summary>
    private protected override PackageFolder Fill(PackageFolder package)
    {
        foreach (string id in new[] { "board", "pieces", "torn" })
            Pack(package, Shipped + id + ".uab", id);
        return package.Add("BuildArtifacts/AssetBundleManifest.zoconfig", """
            { "AllBundles": {
              "board": { "Id": "board", "IncludedInApp": true, "Dependencies": ["pieces"], "Hints": 1 },
              "extra": { "Id": "extra", "Hash": "ab12", "FileSize": 7 },
              "gone": { "Id": "gone", "IncludedInApp": true },
              "pieces": { "Id": "pieces", "IncludedInApp": true, "Dependencies": ["board"], "ScenePath": "Assets/Scenes/Board.host" },
              "torn": { "Id": "torn", "IncludedInApp": true, "Dependencies": ["nowhere"] } } }
            """);
    }

    [TestCase("levels", "", "levels.uab")]
    [TestCase("levels", "ab12", "levels_ab12.uab")]
    [TestCase("levels_ab12", "ab12", "levels_ab12.uab")]
    [TestCase("Android", "ab12", "Android.uab")]
    [TestCase("ab12", "ab12", "ab12_ab12.uab")]
    public void FileIsNamedAfterIdAndHash(string id, string hash, string expected)
    {
        var info = new ZoAssetBundleInfo(id, hash, null, null, ["a", "b"], true, true, ZoAssetBundleHints.None, 7, 5, null);
        Assert.That(info.FileName, Is.EqualTo(expected));
        Assert.That((info.ToString(), info.Crc), Is.EqualTo(($"{info.Id.Value} ({hash}) [in-app] Size: 7 Dep: 2", 5u)));
    }

    [Test]
    public void LoadsABundleBeforeWhatItNeeds()
    {
        var board = Manager.LoadFromCache("board", includeDependencies: true);
        Assert.That((IsLoaded("board"), IsLoaded("pieces")), Is.EqualTo((true, true)));
        Assert.That(_log.Lines.Where(line => line.Text.Contains("Start load")).Select(line => line.Text[(line.Text.LastIndexOf(' ') + 1)..]), Is.EqualTo(new[] { "board.uab", "pieces.uab" }));
        Assert.That(Manager.GetBundle(board).LoadAsset<SceneObject>("Assets/Pieces/Piece.prefab")?.Name, Is.EqualTo("board"));

        Manager.UnloadBundle("pieces", includeDependencies: false, unloadAllLoadedObjects: false);
        Manager.LoadFromCache("board", includeDependencies: true);
        Assert.That(IsLoaded("pieces"), Is.False, "what a loaded bundle needs isn't looked at again");

        Manager.AutoUnloadAllBundles(unloadAllLoadedObjects: false);
        Assert.That(IsLoaded("board"), "its hint spares it");
        Manager.UnloadAllBundles(unloadAllLoadedObjects: false);
        Assert.That(IsLoaded("board"), Is.False);
    }

    [Test]
    public void DownloadedCopyGoesFirst()
    {
        Pack(_package, Path.Combine(_host.Host.Files.Persistent, "AssetBundles/board.uab"), "newer");
        var board = Manager.LoadFromCache("board", includeDependencies: false);
        Assert.That(Manager.GetBundle(board).LoadAsset<SceneObject>("Assets/Pieces/Piece.prefab")?.Name, Is.EqualTo("newer"));
    }

    [Test]
    public void ADamagedDownloadGivesWayToTheShippedBundle([Values] bool inBackground)
    {
        string download = Path.Combine(_host.Host.Files.Persistent, "AssetBundles/board.uab");
        Directory.CreateDirectory(Path.GetDirectoryName(download)!);
        File.WriteAllText(download, "no archive");
        var board = Manager.GetBundleWithTag("board")!;
        if (inBackground)
            Manager.LoadFromCacheAsync(board, includeDependencies: false).Forget();
        Manager.LoadFromCache(board, includeDependencies: false);
        Assert.That(Manager.GetBundle(board).LoadAsset<SceneObject>("Assets/Pieces/Piece.prefab")?.Name, Is.EqualTo("board"));
        Assert.That(File.Exists(download), Is.False);
    }

    [Test]
    public void BackgroundLoadsCountAsSoonAsTheyAreThere()
    {
        var board = Manager.GetBundleWithTag("board")!;
        using var given = Manager.LoadFromCacheAsync(board, includeDependencies: true);
        using var second = Manager.LoadFromCacheAsync(board, includeDependencies: true);
        Assert.That(_log.Lines.Count(line => line.Text.Contains("Loading (async)")), Is.EqualTo(2), "one load for each file");

        // No code waits for the first chain, but the next request for the bundle gets it.
        Manager.LoadFromCache("pieces", includeDependencies: false);
        Manager.LoadFromCache("board", includeDependencies: false);
        Assert.That((IsLoaded("board"), IsLoaded("pieces")), Is.EqualTo((true, true)));
    }

    [Test]
    public void SaysWhatIsMissing()
    {
        Assert.That(Manager.CanBundleBeLoaded("board", checkDependencies: true));
        Assert.That(Manager.CanBundleBeLoaded("torn", checkDependencies: true), Is.False);
        Assert.That(Manager.AddBundleToListIfMissing(null, Manager.GetBundleWithTag("board")!), Is.Null);
        Assert.That(Manager.AddBundleToListIfMissing(null, Manager.GetBundleWithTag("extra")!)?.ToString(), Is.EqualTo("extra_ab12.uab"));
        Assert.That(() => Manager.CanBundleBeLoaded("gone", false), Throws.Exception.With.Message.EqualTo($"Expected in-app bundle does not exist! {Shipped}gone.uab"));
        Assert.That(() => Manager.LoadFromCache("nowhere", true), Throws.Exception.With.Message.EqualTo("Asset Bundle does not exist: name=nowhere"));
        Assert.That(() => Manager.LoadFromCache("torn", true), Throws.Exception.With.Message.EqualTo("Asset Bundle does not exist: name=nowhere"));
        Assert.That((Manager.HasBundleWithScene("Assets/Scenes/Board.host"), Manager.HasBundleWithScene("Assets/Scenes/Other.host")), Is.EqualTo((true, false)));
    }

    [Test]
    public void ABrokenFileDoesntKeepItLoading()
    {
        _package.Add(Shipped + "torn.uab", "no archive");
        for (int i = 0; i < 2; i++)
            Assert.That(() => Manager.LoadFromCache("torn", false), Throws.Exception.With.Message.EqualTo($"Could not load Asset Bundle at path: {Shipped}torn.uab"));
    }

    [TestCase("gzip")]
    [TestCase("")]
    public void CopyUnpacksADownload(string mark)
    {
        string packed = Path.Combine(_package.Location, "packed"), unpacked = Path.Combine(_package.Location, "new/unpacked");
        using (var file = File.Create(packed))
        {
            file.Write(System.Text.Encoding.ASCII.GetBytes(mark));
            using var gzip = ZoFileUtils.CreateOutputGzipStream(file);
            gzip.Write("content"u8);
        }
        Assert.That(ZoAssetBundleUtils.CopyAssetBundle(packed, unpacked, ZoAssetBundleUtils.AssetBundleCopyMethod.Uncompressed));
        Assert.That(File.ReadAllText(unpacked), Is.EqualTo("content"));
        Assert.That(ZoAssetBundleUtils.CopyAssetBundle(packed + "?", unpacked, ZoAssetBundleUtils.AssetBundleCopyMethod.Uncompressed), Is.False);
        Assert.That(File.Exists(unpacked), Is.False);
    }

    private static ZoAssetBundleManager Manager => ZoAssetBundleManager.Instance;

    private static bool IsLoaded(string id) => Manager.GetBundle(Manager.GetBundleWithTag(id)!).IsLoaded;

    private static void Pack(PackageFolder package, string path, string name) =>
        package.AddBundle(path, ("Assets/Pieces/Piece.prefab", $$"""{ "name": "{{name}}" }"""));
}
