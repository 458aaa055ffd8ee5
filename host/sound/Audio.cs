namespace Zorlane.Host;

public sealed class Audio
{
    internal Audio(GameHost host)
    {
    }

    /// <summary>A voice began a sound, at this time of the audio clock.</summary>
    internal Action<Sound, Voice, double>? Started { get; set; }

    public double Now { get; } = default!;
    public int RealVoices { get; set; } = default!;
    public int VirtualVoices { get; set; } = default!;
}
