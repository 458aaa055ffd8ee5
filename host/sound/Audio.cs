namespace Zorlane.Host;

/// <summary>The sound device and its clock.</summary>
public sealed class Audio
{
    // The time without requests for samples, in seconds, after which the device counts as missing. Its clock would stand still
    // then.
    private const double Patience = 0.5;

    private readonly GameHost _host;
    private readonly float[] _unheard = new float[2 * SoundFile.Rate / 100];
    private double _patience;
    private double _missing;
    private volatile bool _isPulled;

    internal Audio(GameHost host)
    {
        _host = host;
        host.Devices.Sound.Start(Fill);
    }

    /// <summary>
    /// The seconds of sound written so far. The value changes in steps, so read it only once for related calculations.
    /// </summary>
    public double Now => Core.Written / (double)SoundFile.Rate;

    /// <summary>
    /// The number of sounds that can be heard at once. Further ones continue silently, starting with the highest priority
    /// numbers.
    /// </summary>
    public int RealVoices
    {
        get => Core.RealVoices;
        set => Core.RealVoices = value;
    }

    /// <summary>The recommended maximum number of voices in a game.</summary>
    public int VirtualVoices { get; set; } = 64;

    internal MixerCore Core { get; } = new();

    /// <summary>Called when a voice starts a sound, with the time of the audio clock.</summary>
    internal Action<Sound, Voice, double>? Started { get; set; }

    /// <summary>Advances by real time, so that sounds end on time even without a device.</summary>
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
        if (_host.IsMinimised)
            stereo.Clear();
        else
            Core.Render(stereo);
    }
}
