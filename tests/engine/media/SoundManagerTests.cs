using System.Linq;
using Zorlane.Engine.Media;
using Zorlane.Host;
using Zorlane.Host.Headless;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

public sealed class SoundManagerTests : MediaTest
{
    private ZoSoundManager _manager = null!;

    private protected override void Prepare(PackageFolder package) => package
        .Add("Assets/Twice.settings", """{ "class": "ZoAudioClip", "_subClips": [ { "Clip": "One.sound" } ], "_simultaneousPlayTime": 0.2 }""")
        .Add("Assets/Once.settings", """{ "class": "ZoAudioClip", "_subClips": [ { "Clip": "One.sound" } ], "_simultaneousPlayTime": 0 }""")
        .Add("Assets/Both.settings", """{ "class": "ZoAudioClip", "_subClips": [ { "Clip": "One.sound" }, { "Clip": "Two.sound", "Volume": 0.5 }, { "Clip": "Three.sound", "mute": true } ], "_delayBetweenClips": 0.25, "_maxPlays": 0 }""")
        .Add("Assets/Sets.settings", """{ "class": "ZoAudioClip", "_subClips": [ { "Clip": "One.sound" }, { "Clip": "Two.sound", "mute": true } ], "_hasAltSounds": true, "_maxPlays": 0 }""")
        .Add("Assets/Notes.settings", """{ "class": "ZoAudioClip", "_subClips": [ { "Clip": "One.sound" }, { "Clip": "Two.sound" }, { "Clip": "Three.sound" } ], "_usesMelodicNotes": true, "_timeUntilNoteReset": 0.3, "_maxPlays": 0 }""")
        .Add("Assets/Hum.settings", """{ "class": "ZoAudioClip", "_subClips": [ { "Clip": "Three.sound" } ], "_loop": true }""")
        .Add("Assets/Hush.settings", """{ "class": "ZoAudioClip", "_subClips": [ { "Clip": "Two.sound" } ], "_loopingClipToEnd": "Hum.settings", "_startDelay": 0.25 }""")
        .Add("Assets/Cut.settings", """{ "class": "ZoAudioClip", "_subClips": [ { "Clip": "One.sound" } ], "_canBeCutOff": true, "_maxPlays": 0 }""")
        .Add("Assets/Cutter.settings", """{ "class": "ZoAudioClip", "_subClips": [ { "Clip": "Two.sound" } ], "_endClipsToBeCutOff": true, "_tempoSync": true, "_hapticType": "Heavy" }""")
        .Add("Assets/Main.settings", """{ "class": "Mixer", "Groups": [ { "Path": "Master", "Parameter": "MasterVolume" }, { "Path": "Master/SFX", "Parameter": "SFXVolume" }, { "Path": "Master/Music", "Parameter": "MusicVolume" } ] }""");

    [SetUp]
    public void GetManager()
    {
        _manager = ZoSoundManager.Instance;
        _manager.SetMixer(Load<Mixer>("Main.settings"));
    }

    private void Play(string clip, float delay = 0f) => _manager.PlayClip(Load<ZoAudioClip>(clip + ".settings"), delay, null);

    private string Heard => string.Join(' ', Test.Played.Select(played => played.Sound.Name));

    private Voice Last => Test.Played[^1].Voice;

    [TestCase("Twice", 1, "One", TestName = "Within its time a clip doesn't start again")]
    [TestCase("Twice", 3, "One One", TestName = "Later it does, beside itself")]
    [TestCase("Once", 3, "One", TestName = "Without such a time it has to end first")]
    [TestCase("Once", 9, "One One")]
    public void PlaysAreLimited(string clip, int framesBetween, string heard)
    {
        Play(clip);
        Step(framesBetween);
        Play(clip);
        Assert.That(Heard, Is.EqualTo(heard));
    }

    [Test]
    public void EverySubClipThatIsntMutedPlaysInItsTurn()
    {
        double now = Test.Host.Audio.Now;
        Play("Both");
        Assert.That(Heard, Is.EqualTo("One Two"));
        Assert.That(Test.Played[1].At - now, Is.EqualTo(0.25).Within(1e-4));
        Assert.That((Last.Volume, Last.Group), Is.EqualTo((0.5f, _manager.SfxMixerGroup)));
        Assert.That(Last.IsPlaying, Is.True);
    }

    [Test]
    public void AlternativeSetsAreToldApartByTheirMutes()
    {
        Play("Sets");
        _manager.SetUseNewSounds(true);
        Play("Sets");
        Assert.That(Heard, Is.EqualTo("Two One"));
    }

    [Test]
    public void QuickNotesClimbAndAPauseBeginsAnew()
    {
        for (int i = 0; i < 5; i++)
        {
            Play("Notes");
            Step(2);
        }
        Step(2);
        Play("Notes");
        Assert.That(Heard, Is.EqualTo("One Two Three One Two One"));
    }

    [Test]
    public void ALoopEndsWithTheClipThatNamesIt()
    {
        Play("Hum");
        var hum = Last;
        Step(10);
        Play("Hum");
        Assert.That(Test.Played, Has.Count.EqualTo(1), "a loop counts until it is stopped");
        Play("Hush");
        Assert.That(hum.IsPlaying, Is.True);
        Step(3);
        Assert.That((hum.IsPlaying, Heard), Is.EqualTo((false, "Three Two")));

        // This also works after the manager has cleared its list of effects.
        Play("Hum");
        hum = Last;
        _manager.Unload();
        _manager.StopLoop(Load<ZoAudioClip>("Hum.settings"));
        Assert.That(hum.IsPlaying, Is.False);
    }

    [Test]
    public void CuttingOffSparesWhatTheVoiceServesNow()
    {
        Play("Cut");
        var voice = Last;
        Step(9);
        Play("Once");
        Assert.That(Last, Is.SameAs(voice));
        Play("Cut");
        var cut = Last;
        Play("Cutter");
        Step();
        Assert.That((voice.IsPlaying, cut.IsPlaying), Is.EqualTo((true, false)));
        Assert.That(Test.Asked, Has.Some.Contains("Heavy"));
    }

    [TestCase(false, 1)]
    [TestCase(true, 0)]
    public void PlayersCanSwitchVibrationOff(bool isOff, int vibrations)
    {
        _manager.DisableVibration(isOff);
        Play("Cutter");
        Step();
        Assert.That(Test.Asked.Count(static call => call.StartsWith("Vibrate", StringComparison.Ordinal)), Is.EqualTo(vibrations));
    }

    [Test]
    public void WithoutAFreeVoiceNothingPlays()
    {
        Test.Host.Audio.VirtualVoices = Test.Host.Audio.RealVoices;
        for (int i = 0; i < 40; i++)
            Play("Cut");
        Assert.That(Test.Played, Has.Count.EqualTo(Test.Host.Audio.RealVoices - 2));
    }

    [Test]
    public void VolumesAreKeptWhileMuted()
    {
        var mixer = Load<Mixer>("Main.settings");
        Assert.That(_manager.GetMusicVolume(), Is.EqualTo(0.487f).Within(1e-3f));
        _manager.MuteMusic(false);
        mixer.TryGet("MusicVolume", out float usual);
        Assert.That(usual, Is.EqualTo(ZoSoundManager.DefaultMusicVolume));
        _manager.SetMusicVolume(0.1f);
        _manager.MuteMusic(true);
        _manager.MuteMusic(true);
        mixer.TryGet("MusicVolume", out float level);
        Assert.That((level, _manager.IsMusicMuted()), Is.EqualTo((-80f, true)));
        _manager.SetMusicVolume(0.01f);
        mixer.TryGet("MusicVolume", out level);
        Assert.That(level, Is.EqualTo(-80f));
        _manager.MuteMusic(false);
        mixer.TryGet("MusicVolume", out level);
        Assert.That((level, _manager.GetMusicVolume()), Is.EqualTo((-40f, 0.01f)));
        _manager.SetSfxVolume(0f);
        Assert.That(_manager.GetSfxVolume(), Is.EqualTo(0.0001f).Within(1e-6f));
    }

    [Test]
    public void MusicThatWasSwitchedOffEndsOnceThePreferencesCanBeRead()
    {
        Test.Dispose();
        using var package = new PackageFolder();
        Prepare(package);
        using var host = new HeadlessHost(package.Location);
        string file = Path.Combine(host.Host.Files.Persistent, "preferences.json");
        File.WriteAllText(file, """{ "MusicMute": 1 }""");
        var mixer = host.Host.Assets.Load<Mixer>("Assets/Main.settings")!;
        ZoSoundManager.Instance.SetMixer(mixer);
        using (var busy = new BusyFile(file, pauses: int.MaxValue))
            host.Step();
        mixer.TryGet("MusicVolume", out float before);
        host.Host.Preferences.Save();
        mixer.TryGet("MusicVolume", out float after);
        Assert.That((before, after), Is.EqualTo((ZoSoundManager.DefaultMusicVolume, -80f)));
    }

    [Test]
    public void NothingToPlayIsNoPlay()
    {
        using var log = new RecordedLog();
        Assert.That(_manager.PlayClip(null, 0f, "text"), Is.Null);
        Assert.That(log.Has("PlayClip was passed a null reference to a ZoAudioClip."));
        Assert.That(_manager.PlayClip(Load<ZoAudioClip>("Click.settings"), 0f, "text"), Is.EqualTo("text"));
    }
}
