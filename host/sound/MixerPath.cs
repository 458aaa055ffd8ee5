namespace Zorlane.Host;

/// <summary>One group of a mixer: "Master/SFX" lies within "Master". The parameter's name is how code reaches its volume.</summary>
public sealed record MixerPath
{
    [FromTemplate] public string Path { get; set; } = "";

    [FromTemplate] public string? Parameter { get; set; }
}
