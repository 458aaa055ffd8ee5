using System.IO.Compression;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Zorlane.Engine.Tests.Config;

public sealed class AssetReferenceTests
{
    private const string Bundles = """{"AllBundles":{"pieces":{"Id":"pieces","IncludedInApp":true}}}""";

    private static void PackPiece(string template)
    {
        string file = Path.Combine(TestPackage.PackageFolder, "BuildArtifacts/AssetBundles/Android/pieces.uab");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using (var bundle = ZipFile.Open(file, ZipArchiveMode.Create))
        using (var entry = new StreamWriter(bundle.CreateEntry("Assets/Pieces/Piece.prefab").Open()))
            entry.Write(template);
        GameHost.Current.Files.Rescan();
    }

    [Test]
    public void TemplateComesOutOfItsBundle()
    {
        using var package = new TestPackage(("BuildArtifacts/AssetBundleManifest", Bundles));
        PackPiece("""{ "name": "Gem", "at": [3, 4], "scale": 2 }""");
        var reference = new ZoPrefabAsset("piece");
        Assert.That((reference.CanBeLoaded, reference.Loaded), Is.EqualTo((true, false)));

        var parent = GameHost.Current.Scenes.Create("Board").Transform;
        var gem = reference.Instantiate(parent)!;
        Assert.That((gem.Transform.Parent, gem.Transform.LocalPosition.X, gem.Transform.LocalScale.X), Is.EqualTo((parent, 0f, 2f)));
        Assert.That(new ZoAssetBundleAsset<SceneObject>("piece").Value, Is.SameAs(reference.Value));
        ZoAssetDatabase.AutoUnloadAllAssets();
        Assert.That((reference.Loaded, gem.IsAlive()), Is.EqualTo((false, true)));
    }

    [Test]
    public void PooledTemplateNeedsItsPools()
    {
        using var package = new TestPackage(("BuildArtifacts/AssetBundleManifest", Bundles));
        PackPiece("""{ "ZoPoolablePrefab": { "_tag": "Gem" } }""");
        var reference = new ZoPrefabAsset("piece");
        Assert.That(reference.Instantiate(null), Is.Null);
        Assert.That(package.Lines, Has.Some.Contains("No ZoPrefabPoolManager found in ZoGlobals. Skipping spawn of "));

        GameHost.Current.Scenes.Create("Pools").Add<ZoPrefabPoolManager>();
        Assert.That(reference.Instantiate(null)?.Get<ZoPoolablePrefab>(), Is.Not.Null);
    }

    [TestCase("", "Null prefab asset")]
    [TestCase("config-none", "Asset is not assigned to an asset bundle.")]
    [TestCase("piece", "Asset Bundle does not exist: name=pieces")]
    public void SaysWhyATemplateIsMissing(string guid, string error)
    {
        using var package = new TestPackage(("Config/None", "{}"));
        var reference = new ZoPrefabAsset(guid);
        Assert.That(() => reference.Instantiate(null), Throws.Exception.With.Message.EqualTo(error));
        Assert.That(reference.CanBeLoaded, Is.False);
    }

    [Test]
    public void ScreenNamesItsScenes()
    {
        using var package = new TestPackage(("Config/Screen", """{"Scenes":["scene",""]}"""));
        var screen = new ZoGameScreenAsset();
        screen.Take("\"config-screen\"");
        Assert.That((screen.SceneCount, screen.SetFirstSceneAsActive, screen.GetScene(0)), Is.EqualTo((2, true, ZoSceneManager.Get("Assets/Scenes/Game.host"))));

        foreach (string scenes in new[] { """["scene","","","other","other","scene"]""", """["lost","lost"]""" })
        {
            string? fault = new ZoGameScreenConfig().Take($$"""{"Scenes":{{scenes}}}""").DoCustomValidation();
            Assert.That(fault, Does.EndWith(scenes.Contains("lost") ? "\"[unknown]\"" : "\"Assets/Scenes/Game.host\""));
        }
    }
}
