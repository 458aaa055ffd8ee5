/*
 * Loads a small scene from a package held by the test, at once or in the background, and checks
 * which objects belong to it. Fill supplies the scene file, and the tests then follow objects and
 * scene through loading, activation and unloading.
 */
namespace Zorlane.Host.Tests;

public sealed class SceneTests : HostTest
{
    private const string One = "Assets/Scenes/One.host";

    private Scenes Scenes => _test.Host.Scenes;

    /// <summary>
    /// "B" is inactive, so the tests can tell the roots of a scene, which include it, from a
    /// search, which passes it over.
    /// </summary>
    private protected override PackageFolder Fill(PackageFolder package) =>
        package.Add(One, """[ { "name": "A", "SampleTitle": {} }, { "name": "B", "active": false, "SampleView": { "_title": "/A" } } ]""");

    [Test]
    public void ASceneComesAndGoesAsAWhole()
    {
        var kept = Scenes.Create("kept");
        var scene = Scenes.Load(One);
        Assert.That((scene.Name, scene.IsLoaded, scene.Roots.Count, Scenes.Find(One)), Is.EqualTo(("One", true, 2, scene)));
        Assert.That((Scenes.FindAny<SampleTitle>()?.Name, Scenes.FindAny<SampleView>(), Scenes.FindObject("A")), Is.EqualTo(("A", (SampleView?)null, scene.Roots[0])));

        Scenes.Active = scene;
        var mine = Scenes.Create("mine");
        var staying = Scenes.Create("staying");
        var below = Scenes.Create("below", staying.Transform);
        // Keeping moves the object out of the active scene into the one "kept" lives in, so it
        // survives the unload while "mine" goes. That scene isn't counted in Loaded.
        below.KeepAcrossScenes();
        Assert.That((mine.Scene, below.Scene, kept.Scene), Is.EqualTo((scene, kept.Scene, kept.Scene)));

        Assert.That(Scenes.Unload(scene).IsDone);
        Assert.That((mine.IsAlive(), below.IsAlive(), scene.IsLoaded, Scenes.Loaded.Count), Is.EqualTo((false, true, false, 0)));
        Assert.That(Scenes.Create("new").Scene, Is.EqualTo(kept.Scene));
    }

    [Test]
    public void ABackgroundLoadIsHeldUntilItIsActivated()
    {
        var load = Scenes.LoadInBackground(One);
        _test.Step();
        Assert.That((load.IsHeld, load.IsDone, Scenes.Loaded.Count), Is.EqualTo((true, false, 0)));
        // Activate only lets go of the load; the scene appears in the next step.
        load.Activate();
        Assert.That(load.IsDone, Is.False);
        _test.Step();
        Assert.That((load.IsHeld, load.IsDone, Scenes.Find(One)?.Roots.Count), Is.EqualTo((false, true, 2)));
        Assert.That(() => Scenes.LoadInBackground("Assets/Scenes/Two.host"), Throws.TypeOf<FileNotFoundException>());
    }
}
