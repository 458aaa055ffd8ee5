namespace Zorlane.Host;

/// <summary>One sound being played once, or in a loop. All members but <see cref="IsOver"/> are guarded by the mixer's lock.</summary>
internal sealed class Playback(Voice owner, Samples samples, long start, double from)
{
    private const float Ramp = 1f / MixerCore.Millisecond;
    private const float HighestPitch = 64f;

    private Samples _samples = samples;

    /// <summary>The start of the current round, counted in samples over all rounds.</summary>
    private long _round;
    private double _at = from;

    private float _gain;
    private volatile bool _isOver;

    public Voice Owner => owner;

    public int Priority { get; } = owner.Priority;

    /// <summary>The sample of the mixer's clock at which the sound starts.</summary>
    public long Start => start;

    /// <summary>The sample of the mixer's clock at which the fade-out begins.</summary>
    public long End { get; set; } = long.MaxValue;

    public float Volume { get; set; }

    public float Pitch { get; set; }

    public bool Loops { get; set; }

    public MixerGroup? Group { get; set; }

    public bool IsOver => _isOver;

    /// <summary>The position within the sound.</summary>
    public float Seconds => (float)(_at / SoundFile.Rate);

    /// <summary>The samples of the sound per sample of the mix.</summary>
    private double Step => Math.Clamp(Pitch, 0f, HighestPitch);

    /// <summary>Returns the decoder if the next part of the sound has to be decoded first, else null.</summary>
    public SoundDecoder? FindMissing(int count) =>
        _samples.FindMissing(_round + (long)(_at + Step * count) + 3); // the resampler also reads neighbouring samples

    /// <summary>Adds the next part of the sound to the mix.</summary>
    public void Mix(Span<float> stereo, long now, bool isHeard)
    {
        int count = stereo.Length / 2;
        int first = (int)Math.Max(Start - now, 0);
        float full = isHeard ? Volume * (Group?.Gain ?? 1f) : 0f;
        double step = Step;
        int frames = _samples.Frames;
        double at = _at;
        int slot = _samples.FindSlot(_round);

        for (int i = first; i < count; i++)
        {
            if (at >= frames)
            {
                if (!Loops)
                {
                    Finish();
                    return;
                }
                double place = at % frames;
                _round += (long)(at - place);
                slot = _samples.FindSlot(_round);
                at = place;
            }
            // Fade out within a millisecond to avoid a click, also if the recording ends abruptly.
            bool ends = now + i >= End || (!Loops && frames - at <= MixerCore.Millisecond * step);
            float target = ends ? 0f : full;
            _gain = _gain < target ? Math.Min(_gain + Ramp, target) : Math.Max(_gain - Ramp, target);
            if (_gain == 0f && now + i >= End)
            {
                Finish();
                return;
            }
            if (_gain > 0f)
            {
                var (left, right) = Resampler.Read(_samples, slot, at, Loops);
                stereo[2 * i] += left * _gain;
                stereo[2 * i + 1] += right * _gain;
            }
            at += step;
        }
        _at = at;
    }

    public void Finish()
    {
        _samples = null!; // frees large data, since the voice may keep this object
        _at = 0.0;
        _isOver = true;
    }
}
