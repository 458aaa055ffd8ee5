namespace Zorlane.Host;

public sealed class Sound : Asset
{
    public float Length { get; } = default!;
}
