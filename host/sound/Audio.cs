namespace Zorlane.Host;

/// <summary>The sound device and its clock.</summary>
public sealed class Audio
{
    // Seconds. A device that requests no samples for this long is missing, and the clock is advanced without it.
    private const double Patience = 0.5;

    private readonly GameHost _host;
    private readonly float[] _unheard = new float[2 * SoundFile.Rate / 100];
    private double _patience;
    private double _missing;
    private volatile bool _isPulled;
    private bool _isSilent;

    internal Audio(GameHost host)
    {
        _host = host;
        Core = new MixerCore { Failed = e => host.Report(e, null, "a sound") };
        host.Devices.Sound.Start(Fill);
    }

    /// <summary>Seconds of sound written so far. The value grows in steps: read it once for sounds that belong together.</summary>
    public double Now => Core.Written / (double)SoundFile.Rate;

    /// <summary>The number of sounds that are audible at once. Others play on silently, those with the highest priority number first.</summary>
    public int RealVoices
    {
        get => Core.RealVoices;
        set => Core.RealVoices = value;
    }

    /// <summary>The number of voices that a game should create at most. The host itself sets no limit.</summary>
    public int VirtualVoices { get; set; } = 64;

    internal MixerCore Core { get; }

    /// <summary>Called when a voice starts a sound, with the start time on the audio clock.</summary>
    internal Action<Sound, Voice, double>? Started { get; set; }

    /// <summary>Advances the clock by real time if there is no sound device, so that sounds still end on time.</summary>
    internal void BeginFrame(double seconds)
    {
        if (_isPulled)
        {
            _isPulled = false;
            _missing = _patience = 0.0;
            return;
        }
        _missing += seconds;
        _patience += seconds;
        if (_patience < Patience)
            return;
        int frames = (int)(_missing * SoundFile.Rate);
        _missing -= frames / (double)SoundFile.Rate;
        for (; frames > 0; frames -= _unheard.Length / 2)
            Core.Render(_unheard.AsSpan(0, 2 * Math.Min(frames, _unheard.Length / 2)));
    }

    private void Fill(Span<float> stereo)
    {
        _isPulled = true;
        bool wasSilent = _isSilent;
        _isSilent = _host.IsMinimised;
        if (wasSilent && _isSilent)
        {
            stereo.Clear();
            return;
        }
        Core.Render(stereo);
        if (wasSilent == _isSilent)
            return;

        // Without a fade, minimising and restoring the window would click.
        for (int i = 0; i < stereo.Length; i++)
        {
            float share = (float)i / stereo.Length;
            stereo[i] *= _isSilent ? 1f - share : share;
        }
    }
}
