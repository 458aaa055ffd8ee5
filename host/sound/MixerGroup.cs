namespace Zorlane.Host;

/// <summary>A volume shared by many voices. The volumes of outer groups apply too.</summary>
public sealed class MixerGroup : Asset
{
    private const float Silence = -80f;

    private readonly MixerGroup? _outer;

    internal MixerGroup(string path, MixerGroup? outer)
    {
        Name = path;
        _outer = outer;
    }

    internal float Decibels { get; set; }

    /// <summary>The factor for a voice's samples, including all outer groups.</summary>
    internal float Gain => (Decibels <= Silence ? 0f : MathF.Pow(10f, Decibels / 20f)) * (_outer?.Gain ?? 1f);
}
