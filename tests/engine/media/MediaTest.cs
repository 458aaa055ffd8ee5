using System.Globalization;
using Zorlane.Engine.Media;
using Zorlane.Host;
using Zorlane.Host.Headless;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

/// <summary>A host with a few clips and sounds, stepped at eight frames per second, so that durations add up exactly.</summary>
public abstract class MediaTest
{
    protected const double Frame = 0.125;

    // One second of silence.
    private static readonly byte[] _sound = SoundFile.Write(new float[SoundFile.Rate], 1);

    private PackageFolder _package = null!;

    protected HeadlessHost Test { get; private set; } = null!;

    [SetUp]
    public void StartHost()
    {
        ZoMusicGroup.sOverallTempo = 0f;
        _package = new PackageFolder()
            // "A" takes three frames and moves from x = 0 to 3. "B" takes four frames and moves along y.
            .Add("Assets/A.clip", Slide("[3, 0]", 0.375, loops: false))
            .Add("Assets/B.clip", Slide("[0, 4]", 0.5, loops: false))
            .Add("Assets/Loop.clip", Slide("[5, 0]", 0.625, loops: true))
            .Add("Assets/Nothing.settings", """{ "class": "ZoNoopClip" }""")
            .Add("Assets/Pause.settings", """{ "class": "ZoNoopClip", "_defaultDuration": 0.5 }""");
        foreach (string name in new[] { "One", "Two", "Three" })
            File.WriteAllBytes(Path.Combine(_package.Location, "Assets", name + ".sound"), _sound);
        _package.Add("Assets/Click.settings", """{ "class": "ZoAudioClip", "_subClips": [ { "Clip": "One.sound" } ] }""");
        Prepare(_package);
        Test = new HeadlessHost(_package.Location);
        ZoSoundManager.Touch();
        Step();
    }

    [TearDown]
    public void EndHost()
    {
        Test.Dispose();
        _package.Dispose();
    }

    private protected virtual void Prepare(PackageFolder package) { }

    protected void Step(int frames = 1) => Test.Step(frames, Frame);

    protected T Load<T>(string file) where T : HostObject => Test.Host.Assets.Load<T>("Assets/" + file)!;

    private static string Slide(string to, double seconds, bool loops) => string.Create(
        CultureInfo.InvariantCulture,
        $$"""{ "play": [ { "move": [[0, 0], {{to}}], "for": {{seconds}}, "ease": "straight" } ], "loops": {{(loops ? "true" : "false")}} }""");
}
