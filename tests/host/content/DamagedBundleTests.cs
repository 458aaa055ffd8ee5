using System.IO.Compression;
using System.Linq;
using Zorlane.Host.Headless;

namespace Zorlane.Host.Tests;

/// <summary>Plays scenes from damaged bundles, as a failing disk or an interrupted copy leaves them.</summary>
public sealed class DamagedBundleTests
{
    private const string Scene = """
        [ { "name": "Stage", "Rectangle": {}, "Canvas": {}, "children": [
            { "name": "Gem", "Rectangle": { "Size": [1, 1] }, "Picture": { "Sprite": "Art/gem.svg" }, "Animator": { "PlaysOnWake": true, "States": { "class": "StateMachine", "Steps": [ { "Name": "Popping", "Clip": "Clips/pop.clip" } ] } } },
            { "name": "Copy", "from": "Pieces/Gem.prefab", "at": [1, 0] },
            { "name": "Music", "Voice": { "Sound": "Music/a.sound", "Volume": 0.5, "Loops": true } },
            { "name": "Score", "Rectangle": { "Size": [3, 1] }, "Label": { "Text": "AVA 100", "Size": 0.7 } } ] } ]
        """;

    private const string Font = """
        { "page": "Fonts/roboto-bold.png", "size": 10, "ascent": 8, "descent": 2, "glyphs": [65, 0, 0, 5, 8, 0, 8, 5, 86, 0, 0, 5, 8, 0, 8, 5], "kerning": [65, 86, -1] }
        """;

    private static byte[] MakeBundle()
    {
        var music = new float[12 * SoundFile.Rate];
        for (int i = 0; i < music.Length; i++)
            music[i] = 0.3f * MathF.Sin(i * 0.06f);
        (string Path, byte[] Content)[] files =
        [
            ("Assets/Scenes/Main.host", Utf8(Scene)),
            ("Assets/Pieces/Gem.prefab", Utf8("""{ "Picture": { "Sprite": "Art/gem.svg", "Color": "#ff8000" }, "children": [ { "name": "Shine" } ] }""")),
            ("Assets/Clips/pop.clip", Utf8("""{ "loops": true, "play": [ { "pop": 1.15, "for": 0.06 }, { "fade": [1, 0], "for": 0.2 } ] }""")),
            ("Assets/Art/gem.svg", Utf8("""{ "page": "Art/page.png", "at": [2, 2, 28, 28], "size": [1, 1], "cut": [4, 4, 4, 4], "borders": [0.1, 0.1, 0.1, 0.1] }""")),
            ("Assets/Art/page.png", PngSamples.MakePage(32, 32)),
            ("Assets/Art/page.half", PngSamples.MakePage(16, 16)),
            ("Assets/Fonts/roboto-bold.font", Utf8(Font)),
            ("Assets/Fonts/roboto-bold.png", PngSamples.Grey8),
            ("Assets/Music/a.sound", SoundFile.Write(music, 1)),
        ];
        var bundle = new MemoryStream();
        using (var archive = new ZipArchive(bundle, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (path, content) in files)
            {
                using var entry = archive.CreateEntry(path, CompressionLevel.NoCompression).Open();
                entry.Write(content);
            }
        }
        return bundle.ToArray();
    }

    private static byte[] Utf8(string text) => System.Text.Encoding.UTF8.GetBytes(text);

    /// <summary>Changes or removes some bytes. Most changes hit the small files and the directory, not the music.</summary>
    private static byte[] Damage(byte[] bundle, int music, Random random)
    {
        int at = random.Next(4) switch
        {
            0 => random.Next(bundle.Length),
            1 => bundle.Length - 1 - random.Next(900),
            _ => random.Next(music),
        };
        byte[] damaged = [.. bundle];
        var part = damaged.AsSpan(at, Math.Min(1 << random.Next(9), damaged.Length - at));
        switch (random.Next(4))
        {
            case 0:
                part.Clear();
                return damaged;
            case 1:
                random.NextBytes(part);
                return damaged;
            case 2:
                part[0] ^= (byte)(1 << random.Next(8));
                return damaged;
            default:
                return [.. bundle[..at], .. bundle[(at + part.Length)..]];
        }
    }

    [Test]
    public void NeverHurtTheGame()
    {
        byte[] bundle = MakeBundle();
        int music = bundle.AsSpan().IndexOf("Assets/Music/a.sound"u8);
        var random = new Random(20261230);
        using var package = new PackageFolder();
        for (int round = 0; round < LongRun.Rounds(100); round++)
        {
            package.Add("main.uab", round == 0 ? bundle : Damage(bundle, music, random));
            using var test = new HeadlessHost(package.Location);
            long before = GC.GetTotalAllocatedBytes();
            try
            {
                test.Host.Assets.Open(Path.Combine(package.Location, "main.uab"));
                test.Host.Scenes.Load("Assets/Scenes/Main.host");
            }
            catch (Exception e) when (e is IOException or InvalidDataException)
            {
                // The game ends with a message.
                continue;
            }
            foreach (var page in test.Host.Assets.Loaded.OfType<Texture>())
                page.TakePixels()?.Dispose();
            test.Host.Scenes.FindAny<Voice>()?.Play();
            test.Step(20);
            Assert.That(test.Errors, Has.Count.LessThan(round == 0 ? 1 : 10), $"round {round}");
            Assert.That(GC.GetTotalAllocatedBytes() - before, Is.LessThan(50_000_000), $"round {round}");
        }
    }
}
