/*
 * Tests where assets come from, how long they live and what happens with damaged files. Fill puts
 * the same sample path into a loose file and two bundles, each with its own number, so the number
 * that Find returns tells which source was used. Open adds a bundle on top of those already open,
 * and closing it uncovers the next one. Files that a test adds later are found only after a
 * rescan, but bundles are opened by their full location and need none.
 */
using System.Buffers.Binary;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Zorlane.Host.Tests;

public sealed class AssetsTests : HostTest
{
    private const string Sample = "Assets/a.settings";

    private Assets Assets => _test.Host.Assets;

    private protected override PackageFolder Fill(PackageFolder package)
    {
        package.AddBundle("Start.uab", ("Assets/first.settings", Write(10)), ("Assets/Scenes/Main.host", "[]"));
        package.AddBundle("old.uab", (Sample, Write(1)));
        package.AddBundle("new.uab", (Sample, Write(2)), ("Assets/b.settings", Write(20)));
        return package.Add(Sample, Write(0));
    }

    private static string Write(int most) => $$"""{ "class": "SampleSound", "_most": {{most}} }""";

    private Bundle Open(string name) => Assets.Open(Path.Combine(_package.Location, name));

    /// <summary>
    /// Null means that no asset of this type was found, so it differs from an asset with the number
    /// 0.
    /// </summary>
    private int? Find(string path = Sample) => Assets.Load<SampleSound>(path)?.Most;

    [Test]
    public void TheNewestOpenBundleComesFirst()
    {
        // The 10 comes from Start.uab, which the host opens by itself; the other bundles stay
        // unseen until they are opened.
        Assert.That((Find(), Find("Assets/first.settings"), Find("Assets/b.settings")), Is.EqualTo((0, 10, (int?)null)));
        var newer = Open("new.uab");
        // The order of opening decides, not the name: old.uab is opened last and wins with 1,
        // while the other bundle still finds its own 2.
        var older = Open("old.uab");
        Assert.That((Find(), newer.Load<SampleSound>(Sample)!.Most, newer.LoadAll().Count, newer.HoldsScenes), Is.EqualTo((1, 2, 2, false)));
        older.Close(destroyLoaded: false);
        Assert.That(Find(), Is.EqualTo(2));
        Assert.That(Assets.Load<SceneObject>(Sample), Is.Null);
    }

    [Test]
    public void LoadedAssetsOutliveTheirBundleUnlessTheyAreDestroyedWithIt()
    {
        var bundle = Open("new.uab");
        var sound = bundle.Load<SampleSound>(Sample)!;
        bundle.Close(destroyLoaded: false);
        // The asset lives on, but its path leads to the loose file again.
        Assert.That((sound.IsAlive(), Find()), Is.EqualTo((true, 0)));

        bundle = Open("new.uab");
        // While the asset is alive, reopening its bundle returns the same object and not a second
        // copy.
        Assert.That(bundle.Load<SampleSound>(Sample), Is.SameAs(sound));
        bundle.Close(destroyLoaded: true);
        Assert.That(sound.IsAlive(), Is.False);
        Assert.That(Open("new.uab").Load<SampleSound>(Sample), Is.Not.SameAs(sound));
    }

    [Test]
    public void UnusedAssetsGoAndUsedOnesStay()
    {
        var used = Assets.Load<SampleSound>(Sample);
        LoadAnother();
        Assets.UnloadUnused();
        _test.Step();
        Assert.That(Assets.Loaded.Select(asset => asset.Name), Is.EqualTo(new[] { "a" }));
        // This also keeps the asset referenced until here; without a later use it could count as
        // unused above.
        Assert.That(Assets.Load<SampleSound>(Sample), Is.SameAs(used));

        // In a separate method, because otherwise the asset would stay in a register.
        [MethodImpl(MethodImplOptions.NoInlining)]
        void LoadAnother() => Assert.That(Find("Assets/first.settings"), Is.EqualTo(10));
    }

    [Test]
    public void APageGoesWithTheLastOfItsPictures()
    {
        const string baked = """{ "page": "Art/page.png", "at": [0, 0, 2, 2], "size": [1, 1] }""";
        _package.Add("Assets/Art/a.svg", baked).Add("Assets/Art/b.svg", baked).Add("Assets/Art/page.png", PngSamples.MakePage(4, 4));
        _test.Host.Files.Rescan();
        var (a, b) = (Assets.Load<Sprite>("Assets/Art/a.svg")!, Assets.Load<Sprite>("Assets/Art/b.svg")!);
        Assets.Unload(a);
        // Both pictures lie on one page, so its texture has to stay as long as one of them is
        // loaded.
        Assert.That(Assets.Loaded, Is.EquivalentTo(new HostObject[] { b, b.Texture }));
        Assets.Unload(b);
        Assert.That(Assets.Loaded, Is.Empty);

        // The texture is read again if it is still shown.
        Assert.That(b.Texture.Version, Is.EqualTo(1));
        using (var pixels = b.Texture.TakePixels())
            Assert.That(pixels, Is.Not.Null);
        Assert.That(Assets.Load<Sprite>("Assets/Art/b.svg"), Is.SameAs(b));
    }

    [Test]
    public void ADamagedPageIsReplacedByItsOtherSize()
    {
        byte[] page = PngSamples.MakePage(4, 4), half = PngSamples.MakePage(2, 2);
        // Only the second half is cleared, so the file still begins like a PNG and fails while it
        // is read.
        page.AsSpan(page.Length / 2).Clear();
        _package.Add("Assets/Art/page.png", page).Add("Assets/Art/page.half", half);
        _test.Host.Files.Rescan();
        using var pixels = Assets.Load<Texture>("Assets/Art/page.png")!.TakePixels();
        Assert.That(pixels!.Width, Is.EqualTo(2));
        // The replacement doesn't hide the damage, which is reported once.
        Assert.That(_test.Errors, Has.Count.EqualTo(1).And.One.StartsWith("Assets/Art/page.png:1: can't be read"));
    }

    [Test]
    public void AnUnreadableFileIsNotTriedInEachFrame()
    {
        _package.Add("Assets/Art/page.png", "This is no picture.");
        _test.Host.Files.Rescan();
        Assert.That((Assets.Load<Texture>("Assets/Art/page.png"), Assets.Load<Texture>("Assets/Art/page.png")), Is.EqualTo(((Texture?)null, (Texture?)null)));
        // Two loads but one error: the failure is remembered and the file isn't read again.
        Assert.That(_test.Errors, Has.Count.EqualTo(1));
    }

    [Test]
    public void ABundleCanBeOpenedInTheBackground()
    {
        Assert.That(Assets.OpenInBackground(Path.Combine(_package.Location, "new.uab")).Result.Load<SampleSound>(Sample)!.Most, Is.EqualTo(2));
    }

    /// <summary>The clip is read ahead before the bundle with its picture is open.</summary>
    [Test]
    public void BundlesCanBeOpenedInAnyOrder()
    {
        string clips = _package.AddBundle("clips.uab", ("Assets/lit.clip", """{ "keys": { ".": { "Picture.Sprite": [ [0, "Art/a.svg"] ] } } }"""));
        _package.AddBundle("art.uab", ("Assets/Art/a.svg", """{ "page": "Art/page.png", "at": [0, 0, 2, 2], "size": [1, 1] }"""));
        _package.Add("Assets/Art/page.png", PngSamples.MakePage(4, 4));
        _test.Host.Files.Rescan();
        var bundle = Assets.OpenInBackground(clips).Result;
        // The clip's picture can't be found yet, and that must not count as an error at this
        // point.
        Assert.That(_test.Errors, Is.Empty);
        Open("art.uab");
        var picture = _test.Read("""{ "Picture": {}, "Animator": { "States": { "class": "StateMachine", "Steps": [ { "Name": "Lit", "Clip": "lit.clip" } ] } } }""").Get<Picture>()!;
        // The step enters the only state, whose clip now finds the picture and sets it.
        _test.Step();
        Assert.That(picture.Sprite, Is.SameAs(Assets.Load<Sprite>("Assets/Art/a.svg")).And.Not.Null);
    }

    /// <summary>
    /// The cases are an empty file, a text without an archive's end mark, and an end mark with no
    /// directory before it.
    /// </summary>
    [TestCase("")]
    [TestCase("This is no archive at all, and it is longer than the end mark of one would be.")]
    [TestCase("PK\u0005\u0006\0\0\0\0\u0007\0\u0007\0ABCDEFGH\0\0")]
    public void AnUnreadableBundleSaysSo(string content)
    {
        _package.Add("bad.uab", content);
        Assert.That(() => Open("bad.uab"), Throws.TypeOf<InvalidDataException>().With.Message.Contains("bad.uab is not a readable bundle"));
    }

    [Test]
    public void TheHostsEndFreesItsFiles()
    {
        Open("new.uab");
        // The tear-down disposes the host again, so a second call has to do nothing.
        _test.Dispose();
        // FileShare.None makes opening fail if a handle is still held anywhere.
        Assert.That(() => File.Open(Path.Combine(_package.Location, "new.uab"), FileMode.Open, FileAccess.Read, FileShare.None).Dispose(), Throws.Nothing);
    }

    [Test]
    public void ASizeInTheDirectoryMayBeWrong()
    {
        string file = _package.AddBundle("bomb.uab", (Sample, Write(3)));
        byte[] content = File.ReadAllBytes(file);
        // This finds the first entry in the zip directory, whose unpacked size is stored 24 bytes
        // in.
        int entry = content.AsSpan().IndexOf("PK\u0001\u0002"u8);
        BinaryPrimitives.WriteInt32LittleEndian(content.AsSpan(entry + 24), int.MaxValue);
        File.WriteAllBytes(file, content);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.That(Open("bomb.uab").Load<SampleSound>(Sample)!.Most, Is.EqualTo(3));
        // The entry claims about 2 GB. Staying below 10 MB shows that the buffer isn't sized by
        // that claim.
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.LessThan(10_000_000));
    }
}
