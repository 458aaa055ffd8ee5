using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>The look of a shock wave. Lengths are fractions of the window's width, and times are in seconds.</summary>
public sealed class ZoShockwaveSettings : Asset
{
    [FromTemplate] public float waveAmplitude { get; set; } = 0.3f;
    [FromTemplate] public float waveFreq { get; set; } = 20;
    [FromTemplate] public float waveSpeed { get; set; } = 1.4f;
    [FromTemplate] public float waveDuration { get; set; } = 1.5f;
    [FromTemplate] public float waveMaxRadius { get; set; } = 1;
    [FromTemplate] public float waveStartDelay { get; set; }
}
