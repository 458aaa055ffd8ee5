using Zorlane.Host.Headless;

namespace Zorlane.Host.Tests;

public sealed class SoundTests : HostTest
{
    private const int Frame = SoundFile.Rate / 60;
    private const int Ramp = SoundFile.Rate / 1000;

    private Voice _voice = null!;

    [SetUp]
    public void MakeVoice()
    {
        _voice = _test.Host.Scenes.Create("Voice").Add<Voice>();
        _test.Step();
    }

    /// <summary>Creates a sound with this number of equal samples, which would click at both ends.</summary>
    private static Sound Flat(int length, float level = 0.5f)
    {
        var samples = new float[length];
        Array.Fill(samples, level);
        return new Sound(samples, 1);
    }

    /// <summary>Returns the left channel of the next frames.</summary>
    private float[] Render(int frames)
    {
        var heard = new List<float>();
        for (int i = 0; i < frames; i++)
        {
            _test.Step();
            for (int at = 0; at < _test.Samples.Length; at += 2)
                heard.Add(_test.Samples[at]);
        }
        return [.. heard];
    }

    private static void Decode(Samples samples, long until)
    {
        while (samples.FindMissing(until) is { } decoder)
            decoder.DecodePacket();
    }

    private static (int First, int Last) Span(float[] samples) =>
        (Array.FindIndex(samples, sample => sample != 0f), Array.FindLastIndex(samples, sample => sample != 0f));

    private static void AssertNoClick(float[] samples)
    {
        for (int i = 1; i < samples.Length; i++)
            Assert.That(MathF.Abs(samples[i] - samples[i - 1]), Is.LessThan(1.1f / Ramp), $"sample {i}");
    }

    [Test]
    public void StartsAndEndsAreExactAndNeverClick()
    {
        _voice.Sound = Flat(5 * Frame);
        double now = _test.Host.Audio.Now;
        _voice.PlayAt(now + 1000.0 / SoundFile.Rate);
        _voice.StopAt(now + 3000.0 / SoundFile.Rate);
        Assert.That((_voice.IsPlaying, _voice.Position), Is.EqualTo((true, 0f)));

        var heard = Render(6);
        Assert.That(Span(heard), Is.EqualTo((1000, 3000 + Ramp - 1)));
        Assert.That(heard[2000], Is.EqualTo(0.5f).Within(1e-3f));
        AssertNoClick(heard);
        Assert.That((_voice.IsPlaying, _voice.Position), Is.EqualTo((false, 0f)));
    }

    [Test]
    public void AMinimisedGameIsSilentAndPlaysOnAfterwards()
    {
        _voice.Sound = Flat(100 * Frame);
        _voice.Play();
        var before = Render(2);
        _test.Send(new(WindowEventKind.Minimised));
        var end = Render(1);
        Assert.That(Render(10), Is.All.Zero);
        _test.Send(new(WindowEventKind.Restored));
        float[] after = Render(2);
        Assert.That(after[^1], Is.EqualTo(0.5f).Within(1e-3f));
        AssertNoClick([.. before, .. end, 0f, .. after]);
    }

    [Test]
    public void ASoundEndsByItselfAndALoopDoesNot()
    {
        _voice.Sound = Flat(1500);
        _voice.Play();
        var heard = Render(3);
        Assert.That(Span(heard).Last, Is.EqualTo(1499).Within(2));
        AssertNoClick(heard);
        Assert.That(_voice.IsPlaying, Is.False);

        _voice.Loops = true;
        _voice.Play();
        heard = Render(3);
        Assert.That(heard[Ramp..], Is.All.EqualTo(0.5f).Within(1e-3f));
        Assert.That(_voice.Position, Is.EqualTo((3 * Frame - 1500) / (float)SoundFile.Rate).Within(1e-4f));
        _voice.Stop();
        AssertNoClick([0.5f, .. Render(1)]);
    }

    [TestCase(2f, 1000)]
    [TestCase(0.5f, 4000)]
    public void PitchIsSpeed(float pitch, int length)
    {
        _voice.Sound = Flat(2000);
        _voice.Pitch = pitch;
        _voice.Play();
        Assert.That(Span(Render(6)).Last, Is.EqualTo(length).Within(5));
    }

    [Test]
    public void GroupsAreLouderOrSofterTogether()
    {
        var mixer = new Mixer { Groups = [new() { Path = "Master", Parameter = "All" }, new() { Path = "Master/Music", Parameter = "Music" }] };
        _voice.Group = mixer.FindGroup("Master/Music");
        _voice.Sound = Flat(100 * Frame);
        _voice.Play();
        Assert.That(mixer.TrySet("All", -20f) && mixer.TrySet("Music", -20f), Is.True);
        Assert.That(Render(2)[^1], Is.EqualTo(0.005f).Within(1e-4f));
        mixer.TrySet("Music", -80f);
        Assert.That(Render(2)[^1], Is.Zero);
        Assert.That(mixer.TrySet("Effects", 0f), Is.False);
        Assert.That(mixer.FindGroup("Master/Effects"), Is.Null);
    }

    [Test]
    public void TheLeastImportantFallSilentButGoOn()
    {
        _test.Host.Audio.RealVoices = 1;
        _voice.Sound = Flat(4 * Frame, 0.1f);
        _voice.Play();
        var other = _voice.Object.Add<Voice>();
        other.Priority = 10;
        other.Sound = Flat(2 * Frame, 0.4f);
        other.Play();
        var heard = Render(3);
        Assert.That(heard[Frame], Is.EqualTo(0.4f).Within(1e-3f));
        Assert.That(heard[^1], Is.EqualTo(0.1f).Within(1e-3f));
        Assert.That(_voice.IsPlaying, Is.True);
    }

    [Test]
    public void AVoiceThatIsSwitchedOffIsSilentWithAllThatItPlaysOver()
    {
        _voice.Sound = Flat(100 * Frame, 0.1f);
        _voice.Play();
        _voice.PlayOver(Flat(100 * Frame, 0.2f));
        Assert.That(Render(1)[^1], Is.EqualTo(0.3f).Within(1e-3f));
        _voice.Object.Active = false;
        Assert.That(Render(1)[^1], Is.Zero);
        Assert.That(_test.Played, Has.Count.EqualTo(2));
        _voice.Play();
        Assert.That(_voice.IsPlaying, Is.False);
    }

    [Test]
    public void MusicIsDecodedAnewForEachTime()
    {
        byte[] file = SoundFile.Write(new float[11 * SoundFile.Rate], 1);
        _voice.Sound = Sound.Read(_ => file);
        for (int i = 0; i < 2; i++)
        {
            _voice.Play();
            _test.Step(5);
            Assert.That(_voice.Position, Is.EqualTo(5 / 60f).Within(1e-3f));
            _voice.Stop();
            _test.Step();
        }
        Assert.That(_voice.IsPlaying, Is.False);
    }

    [TestCase(1, false)]
    [TestCase(2, true)]
    public void ThePackagesFormKeepsLengthPlaceAndTone(int channels, bool loops)
    {
        var samples = new float[30_000 * channels];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = 0.5f * MathF.Sin(MathF.Tau * 480f * (i / channels) / SoundFile.Rate);
        byte[] file = SoundFile.Write(samples, channels, loops);
        var sound = Sound.Read(_ => file);
        Assert.That(sound.Length, Is.EqualTo(0.625f));

        var decoded = sound.Open();
        Decode(decoded, sound.Frames);
        // Without the end of a previous round the codec begins with small errors.
        for (int i = loops ? 0 : 500 * channels; i < samples.Length - (loops ? 0 : 500 * channels); i++)
            Assert.That(decoded[i / channels, i % channels] / 32767f, Is.EqualTo(samples[i]).Within(0.03f), $"sample {i}");
    }

    [Test]
    public void MusicIsTheSameInEachRoundThoughOnlyAPartOfItIsKept()
    {
        var samples = new float[2 * 8_500 * 48];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = 0.5f * MathF.Sin(1e-7f * i * i) * (i % 2 == 0 ? 1f : 0.5f);
        int frames = samples.Length / 2;
        byte[] file = SoundFile.Write(samples, 2, loops: true);
        var whole = new Samples(file, frames, 2, isWhole: true);
        var music = new Samples(file, frames, 2, isWhole: false);
        Decode(whole, frames);
        for (long place = 0; place < 2.5 * frames; place++)
        {
            long round = place / frames * frames;
            int at = (int)(place - round), slot = music.FindSlot(round) + at;
            Decode(music, place + 1);
            if (music[slot, 0] != whole[at, 0] || music[slot, 1] != whole[at, 1])
                Assert.Fail($"sample {place}");
        }
    }

    /// <summary>The other thread, which decodes ahead, is stopped at a damaged packet.</summary>
    [Test]
    public void MixingNeverWaitsForTheOtherThread()
    {
        byte[] file = SoundFile.Write(new float[SoundFile.Rate], 1);
        file[SoundFile.HeadLength + 2] = 0;
        using ManualResetEventSlim isStopped = new(), mayGoOn = new();
        var samples = new Samples(file, SoundFile.Rate, 1, isWhole: true, _ =>
        {
            if (isStopped.IsSet)
                return;
            isStopped.Set();
            mayGoOn.Wait();
        });
        isStopped.Wait();
        Decode(samples, samples.Frames);
        Assert.That(samples.FindMissing(samples.Frames), Is.Null);
        mayGoOn.Set();
    }

    [TestCase(9_000, 200, 0, true, TestName = "A damaged part is silent")]
    [TestCase(8, 2, 0xFF, true, TestName = "A packet with a wrong length is silent")]
    [TestCase(8, int.MaxValue, 0xAB, false, TestName = "Music without a single packet is silent")]
    public void DamagedMusicPlaysOn(int from, int count, byte with, bool isHeard)
    {
        var samples = new float[11 * SoundFile.Rate];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = 0.5f * MathF.Sin(MathF.Tau * 480f * i / SoundFile.Rate);
        byte[] file = SoundFile.Write(samples, 1);
        file.AsSpan(from, Math.Min(count, file.Length - from)).Fill(with);
        _package.Add("Assets/Music/a.sound", file);
        _test.Host.Files.Rescan();
        _voice.Sound = _test.Host.Assets.Load<Sound>("Assets/Music/a.sound");
        _voice.Loops = true;
        _voice.Play();

        // Two rounds, which log the damage only once.
        _test.Step(25 * 60);
        Assert.That((_voice.IsPlaying, _test.Samples.ContainsAnyExceptInRange(-0.1f, 0.1f)), Is.EqualTo((true, isHeard)));
        Assert.That(_test.Errors, Has.Count.EqualTo(1).And.One.StartsWith("Assets/Music/a.sound:1: can't be played as a whole"));
    }

    [Test]
    public void ASoundThatCannotBeMixedEndsAlone()
    {
        _voice.Sound = Flat(100 * Frame);
        _voice.Play();
        var broken = _voice.Object.Add<Voice>();
        broken.Sound = new Sound([], 1);
        broken.Play();
        Assert.That(Render(2)[^1], Is.EqualTo(0.5f).Within(1e-3f));
        Assert.That((_voice.IsPlaying, broken.IsPlaying, _test.Errors.Count), Is.EqualTo((true, false, 1)));
    }

    private sealed class NoDevice : ISoundOutput
    {
        public void Start(FillSamples fill) { }
        public void Stop() { }
    }

    [Test]
    public void WithoutADeviceSoundsEndOnTimeAllTheSame()
    {
        _test.Dispose();
        var window = new HeadlessWindow(100, 100);
        string folder = TestContext.CurrentContext.WorkDirectory;
        using var host = new GameHost(new HostDevices(window, new HeadlessRenderer(window), new NoDevice(), folder, folder, folder) { Log = TextWriter.Null });
        var voice = host.Scenes.Create("Voice").Add<Voice>();
        voice.Sound = Flat(SoundFile.Rate);
        voice.Play();
        for (int i = 0; i < 90; i++)
        {
            Assert.That(voice.IsPlaying, Is.EqualTo(i <= 60), $"frame {i}");
            host.Step(1 / 60.0);
        }
        Assert.That(host.Audio.Now, Is.EqualTo(1.5).Within(0.001));
    }
}
