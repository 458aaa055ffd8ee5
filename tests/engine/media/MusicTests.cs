using Zorlane.Engine.Media;
using Zorlane.Host;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

public sealed class MusicTests : MediaTest
{
    private ZoSoundManager _manager = null!;
    private ZoMusicGroup _group = null!;

    private protected override void Prepare(PackageFolder package)
    {
        var tone = new float[SoundFile.Rate];
        for (int i = 0; i < tone.Length; i++)
            tone[i] = MathF.Sin(MathF.Tau * 480f * i / SoundFile.Rate);
        package.Add("Assets/Tone.sound", SoundFile.Write(tone, 1, loops: true));
    }

    [SetUp]
    public void StartMusic()
    {
        _manager = ZoSoundManager.Instance;
        _group = MakeGroup();
        _manager.InitializeMusic(_group);
    }

    private ZoMusicGroup MakeGroup()
    {
        var group = Test.Host.Scenes.Create("Music").Add<ZoMusicGroup>();
        group.noAutoStart = true;
        group.MusicUnits = [MakeUnit("One", 120f), MakeUnit("Two", 60f), MakeUnit("Three", 120f)];
        return group;
    }

    private ZoMusicGroup.ZoMusicUnit MakeUnit(string sound, float tempo) => new() { audioClip = Load<Sound>(sound + ".sound"), Tempo = tempo };

    [TestCase(0f, 120f)]
    [TestCase(30f, 120f)]
    [TestCase(30.5f, 30.5f)]
    [TestCase(300f, 120f)]
    public void ATempoLiesWithinItsLimits(float tempo, float expected) => Assert.That(MakeUnit("One", tempo).Tempo, Is.EqualTo(expected));

    [Test]
    public void AStartedGroupImposesItsTempo()
    {
        var group = MakeGroup();
        (group.noAutoStart, group.overallTempo) = (false, 90f);
        Step();
        Assert.That(_group.MusicUnits![1].Tempo, Is.EqualTo(90f));
        group.Volume = 1.5f;
        Assert.That(group.Volume, Is.EqualTo(0.5f));
    }

    [Test]
    public void AChangeComesOnTheBeatWithoutAGap()
    {
        _manager.PlayMusic(0, loop: true);
        double start = Test.Played[0].At;
        Step(3);
        Assert.That(_manager.GetTimeUntilNextBeat(), Is.EqualTo(0.125).Within(1e-4));
        Step();
        Assert.That(_manager.GetTimeUntilNextBeat(), Is.EqualTo(0.5).Within(1e-4), "on a beat it is a whole one");
        Test.Played[0].Voice.Loops = false;
        _manager.GetTimeUntilNextBeat();
        Assert.That(Test.Played[0].Voice.Loops, Is.False, "asking for the beat lets a piece end");
        Test.Played[0].Voice.Loops = true;

        var old = _manager.StreamedMusicSource;
        _manager.SetCurrentMusic(7, loop: false);
        var next = _manager.StreamedMusicSource;
        Assert.That(next, Is.Not.SameAs(old));
        Assert.That(Test.Played[^1].Sound.Name, Is.EqualTo("Three"));
        Assert.That(Test.Played[^1].At, Is.EqualTo(start + 1.0).Within(1.0 / SoundFile.Rate));
        Assert.That((old.IsPlaying, next.IsPlaying, next.Position), Is.EqualTo((true, true, 0f)));
        Step(5);
        Assert.That((old.IsPlaying, next.Position), Is.EqualTo((false, 0.125f)).Within(1e-4f));

        int played = Test.Played.Count;
        _manager.SetCurrentMusic(2, loop: true);
        Assert.That(Test.Played, Has.Count.EqualTo(played), "it is the current one already");
    }

    [Test]
    public void HitsStartWithTheirUnit()
    {
        _group.MusicUnits![1].MusicalHits = [Load<Sound>("One.sound"), Load<Sound>("Three.sound")];
        _manager.PlayMusic(0, loop: true);
        Step();
        _manager.SetCurrentMusic(1, loop: true);
        Assert.That(Test.Played, Has.Count.EqualTo(4));
        Assert.That((Test.Played[2].At, Test.Played[3].At), Is.EqualTo((Test.Played[1].At, Test.Played[1].At)));
        _manager.ImmediatelyStopMusic();
        Assert.That((Test.Played[1].Voice.IsPlaying, Test.Played[3].Voice.IsPlaying), Is.EqualTo((false, false)));
        Assert.That(_manager.GetTimeUntilNextBeat(), Is.GreaterThan(0.0));
    }

    [Test]
    public void EffectsNeverSilenceTheMusic()
    {
        _group.MusicUnits = [MakeUnit("Tone", 120f), MakeUnit("Tone", 120f)];
        Test.Host.Audio.RealVoices = 1;
        _manager.PlayMusic(0, loop: true);
        for (int unit = 1; unit >= 0; unit--)
        {
            _manager.PlayClip(Load<ZoAudioClip>("Click.settings"), 0f, null);
            Step();
            Assert.That(Test.Samples.ContainsAnyExceptInRange(-0.1f, 0.1f), Is.True);
            _manager.SetCurrentMusic(unit, loop: true);
            Step(5);
        }
    }

    [Test]
    public void ABadCueIsLoggedAndSilent()
    {
        using var log = new RecordedLog();
        _manager.PlayMusic(9, loop: true);
        Assert.That((Test.Played.Count, log.Lines.Count > 0), Is.EqualTo((0, true)));

        _manager.InitializeMusic(_group);
        Test.Step();
        Assert.That(_manager.MusicGroup, Is.SameAs(_group), "taking the same group again leaves it alive");
        _manager.Unload();
        Assert.That(_manager.MusicGroup, Is.Null);
        Assert.That(_manager.GetTimeUntilNextBeat(), Is.EqualTo(0.1));
    }
}
