namespace Zorlane.Host;

public sealed class Clip : Asset
{
    public float Length { get; } = default!;
    public bool Loops { get; } = default!;
}
