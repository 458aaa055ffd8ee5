namespace Zorlane.Host;

/// <summary>One group of a mixer: "Master/SFX" lies within "Master". Code sets the volume by the parameter's name.</summary>
public sealed record MixerPath
{
    [FromTemplate] public string Path { get; set; } = "";

    [FromTemplate] public string? Parameter { get; set; }
}
