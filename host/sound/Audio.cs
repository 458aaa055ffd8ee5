namespace Zorlane.Host;

public sealed class Audio
{
    public double Now { get; } = default!;
    public int RealVoices { get; set; } = default!;
    public int VirtualVoices { get; set; } = default!;
}
