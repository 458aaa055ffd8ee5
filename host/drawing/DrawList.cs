namespace Zorlane.Host;

public sealed class DrawList
{
    public Color Background { get; } = default!;
    public int AntiAliasing { get; } = default!;
    public ReadOnlySpan<Vertex> Vertices => throw null!;
    public ReadOnlySpan<Batch> Batches => throw null!;
    public ReadOnlySpan<Drawn> Items => throw null!;
}
