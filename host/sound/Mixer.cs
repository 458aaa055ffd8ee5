namespace Zorlane.Host;

public sealed class Mixer : Asset
{
    public MixerGroup? FindGroup(string path) => throw null!;
    public bool TryGet(string parameter, out float decibels) => throw null!;
    public bool TrySet(string parameter, float decibels) => throw null!;
}
