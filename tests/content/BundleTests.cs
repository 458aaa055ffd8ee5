using System.IO.Compression;
using System.Linq;
using System.Text.Json;
using Lumbrel.Content.Bundles;
using Lumbrel.Content.Files;
using Lumbrel.Content.Pictures;

namespace Lumbrel.Content.Tests;

public sealed class BundleTests : TrialTest
{
    private static readonly IStep[][] _steps = [[new PictureStep(), new CopyStep()], [new AtlasStep()], [new BundleStep()], [new ListStep()]];

    [Test]
    public void PacksFoldersAndScenesAndListsThem()
    {
        const string Dot = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256"><path d="M64 32H192V160H64z"/></svg>""";
        _trial.Write("Start/logo.svg", Dot);
        _trial.Write("Art/dot.svg", Dot);
        _trial.Write("Pieces/Big/Dot.prefab", """{ "Picture": { "Sprite": "Art/dot.svg" } } // "Clips/none.clip" """);
        _trial.Write("Scenes/Menu.host", """[ { "from": "Pieces/Big/Dot.prefab", "Picture": { "Sprite": "Start/logo.svg" } } ]""");
        _trial.Write("StreamingAssets/Config/Puzzles/S01.zoconfig", "{}");
        Assert.That(_trial.Run(_steps), Is.Empty);

        string[] files = [.. Directory.GetFiles(_trial.Package, "*.uab", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(_trial.Package, file)).Order(StringComparer.Ordinal)];
        const string Folder = "BuildArtifacts/AssetBundles/Android/";
        Assert.That(files, Is.EqualTo(new[] { Folder + "art.uab", Folder + "pieces.uab", Folder + "scenes-menu.uab", "Start.uab" }));
        using var art = ZipFile.OpenRead(Path.Combine(_trial.Package, files[0]));
        Assert.That(art.Entries.Select(entry => entry.FullName), Is.EqualTo(new[] { "Assets/Art/dot.svg", "Assets/Art/page-0.half", "Assets/Art/page-0.png" }));
        Assert.That(art.Entries, Is.All.Matches((ZipArchiveEntry? entry) => entry!.Length == entry.CompressedLength), "stored");

        var menu = Read("BuildArtifacts/AssetBundleManifest.zoconfig").GetProperty("AllBundles").GetProperty("scenes-menu");
        Assert.That(menu.GetProperty("ScenePath").GetString(), Is.EqualTo("Assets/Scenes/Menu.host"));
        Assert.That(menu.GetProperty("Dependencies").EnumerateArray().Select(id => id.GetString()), Is.EqualTo(new[] { "pieces" }), "the first bundle is always open");

        var table = Read("BuildArtifacts/AssetLookupTable.zoconfig").GetProperty("LookupTable");
        Assert.That(table.EnumerateObject().Select(entry => (entry.Name, entry.Value.GetString())), Is.EqualTo(new[]
        {
            ("config-puzzles-s01", "Assets/StreamingAssets/Config/Puzzles/S01.zoconfig"),
            ("pieces-big-dot", "pieces:Assets/Pieces/Big/Dot.prefab"),
            ("scenes-menu", "scenes-menu:Assets/Scenes/Menu.host"),
        }));
    }

    [Test]
    public void EqualInputGivesEqualBytes()
    {
        using var other = new Trial();
        foreach (var trial in new[] { _trial, other })
        {
            trial.Write("Pieces/A.prefab", "{}");
            trial.Write("Pieces/B.prefab", "{}");
            trial.Run(_steps);
        }
        Assert.That(File.ReadAllBytes(Path.Combine(other.Package, "BuildArtifacts/AssetBundles/Android/pieces.uab")),
            Is.EqualTo(File.ReadAllBytes(Path.Combine(_trial.Package, "BuildArtifacts/AssetBundles/Android/pieces.uab"))));
    }

    [TestCase("Pieces/Dot.prefb", "Pieces/Dot.prefb:0  nothing reads this file; is its folder or its ending mistyped?")]
    [TestCase("Dot.prefab", "Dot.prefab:0  lies in no folder; put it into one below Assets, which names its bundle")]
    [TestCase("Pieces/A-b.prefab,Pieces/A/b.prefab", "Pieces/A/b.prefab:0  has the same GUID \"pieces-a-b\" as pieces:Assets/Pieces/A-b.prefab; rename one of them")]
    public void RefusesMisplacedFiles(string paths, string fault)
    {
        foreach (string path in paths.Split(','))
            _trial.Write(path, "{}");
        Assert.That(_trial.Run(_steps).Select(Trial.TextOf), Is.EqualTo(new[] { fault }));
    }

    private JsonElement Read(string path) => JsonDocument.Parse(File.ReadAllText(Path.Combine(_trial.Package, path))).RootElement;
}
