namespace Zorlane.Host;

/// <summary>The sound device and its clock.</summary>
public sealed class Audio
{
    // A device that hasn't asked for samples for so long isn't there, and its clock would stand still.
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

    /// <summary>Seconds of sound written so far. It moves in steps: read it once for things that belong together.</summary>
    public double Now => Core.Written / (double)SoundFile.Rate;

    /// <summary>How many sounds are heard at once; further ones go on in silence, those of the highest priority number first.</summary>
    public int RealVoices
    {
        get => Core.RealVoices;
        set => Core.RealVoices = value;
    }

    /// <summary>How many voices a game should make at most.</summary>
    public int VirtualVoices { get; set; } = 64;

    internal MixerCore Core { get; } = new();

    /// <summary>A voice began a sound, at this time of the audio clock.</summary>
    internal Action<Sound, Voice, double>? Started { get; set; }

    /// <summary>Real time goes by: without a device, sounds end on time all the same.</summary>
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
