namespace Zorlane.Host;

/// <summary>Mixes all playing sounds, a millisecond at a time. Its clock is the number of samples written.</summary>
internal sealed class MixerCore
{
    public const int Millisecond = SoundFile.Rate / 1000;

    private const float Loud = 0.8f;

    /// <summary>Held while a thread mixes and decodes. That is the device's thread, or the game's if there is no device.</summary>
    private readonly Lock _rendering = new();

    /// <summary>Guards what plays. The game's thread needs it too, so nothing is decoded while it is held.</summary>
    private readonly Lock _lock = new();

    // Sorted by importance, the newest first among equals.
    private readonly List<Playback> _playing = [];
    private long _written;

    public long Written => Volatile.Read(ref _written);

    public int RealVoices { get; set; } = 32;

    /// <summary>Called on the thread that mixes for each sound that had to be ended.</summary>
    public Action<Exception>? Failed { get; init; }

    /// <summary>Starts a sound at the given sample of the mixer's clock, or at once if that has passed, and returns its playback.</summary>
    public Playback Start(Voice voice, Sound sound, long start, double from, bool loops)
    {
        var samples = sound.Open();
        lock (_lock)
        {
            var playback = new Playback(voice, samples, Math.Max(start, _written), from);
            Copy(voice, playback);
            playback.Loops = loops;
            int place = 0;
            while (place < _playing.Count && _playing[place].Priority < playback.Priority)
                place++;
            _playing.Insert(place, playback);
            return playback;
        }
    }

    /// <summary>Returns the position within the sound. It advances together with the clock.</summary>
    public float GetSeconds(Playback playback)
    {
        lock (_lock)
            return playback.Seconds;
    }

    /// <summary>Copies the voice's current settings to a playback.</summary>
    public void Change(Voice voice, Playback playback)
    {
        lock (_lock)
            Copy(voice, playback);
    }

    /// <summary>Ends a playback at a sample of the mixer's clock, or at once if that has passed.</summary>
    public void End(Playback playback, long at)
    {
        lock (_lock)
            playback.End = Math.Min(playback.End, Math.Max(at, _written));
    }

    /// <summary>Ends all sounds of a voice, including those started with <see cref="Voice.PlayOver"/>.</summary>
    public void EndAll(Voice voice)
    {
        lock (_lock)
        {
            foreach (var playback in _playing)
            {
                if (playback.Owner == voice)
                    playback.End = Math.Min(playback.End, _written);
            }
        }
    }

    public void Render(Span<float> stereo)
    {
        stereo.Clear();
        lock (_rendering)
        {
            while (!stereo.IsEmpty)
            {
                var slice = stereo[..Math.Min(stereo.Length, 2 * Millisecond)];
                while (TryMix(slice) is { } decoder)
                    decoder.DecodePacket();
                stereo = stereo[slice.Length..];
            }
        }
    }

    /// <summary>Returns null, or a sound's decoder, which must decode another packet first.</summary>
    private SoundDecoder? TryMix(Span<float> slice)
    {
        lock (_lock)
        {
            int count = slice.Length / 2;
            foreach (var playback in _playing)
            {
                if (playback.Start < _written + count && playback.FindMissing(count) is { } decoder)
                    return decoder;
            }
            MixSlice(slice);
            return null;
        }
    }

    private void MixSlice(Span<float> slice)
    {
        int heard = 0;
        foreach (var playback in _playing)
        {
            if (playback.Start < _written + slice.Length / 2)
                Mix(playback, slice, isHeard: heard++ < RealVoices);
        }
        _playing.RemoveAll(static playback => playback.IsOver);
        foreach (ref float sample in slice)
            sample = Soften(sample);
        Volatile.Write(ref _written, _written + slice.Length / 2);
    }

    /// <summary>The thread belongs to the sound device, so an exception would end the program. It ends this sound only.</summary>
    private void Mix(Playback playback, Span<float> slice, bool isHeard)
    {
        try
        {
            playback.Mix(slice, _written, isHeard);
        }
        catch (Exception e)
        {
            playback.Finish();
            Failed?.Invoke(e);
        }
    }

    private static void Copy(Voice voice, Playback playback)
    {
        playback.Volume = voice.Volume;
        playback.Pitch = voice.Pitch;
        playback.Loops = voice.Loops;
        playback.Group = voice.Group;
    }

    /// <summary>Compresses peaks that are louder than the device can play.</summary>
    private static float Soften(float sample)
    {
        float size = MathF.Abs(sample);
        return size <= Loud ? sample : MathF.CopySign(Loud + (1f - Loud) * MathF.Tanh((size - Loud) / (1f - Loud)), sample);
    }
}
