namespace Zorlane.Host;

/// <summary>A volume that many voices share. It lies within the groups that its path names before it.</summary>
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

    /// <summary>The factor on a voice's samples, all outer groups included.</summary>
    internal float Gain => (Decibels <= Silence ? 0f : MathF.Pow(10f, Decibels / 20f)) * (_outer?.Gain ?? 1f);
}
