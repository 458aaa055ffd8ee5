namespace Zorlane.Host;

public abstract class Drawable : Component
{
    [FromTemplate] public string? Layer { get; set; } = default!;
    [FromTemplate] public int Order { get; set; } = default!;
    [FromTemplate] public Color Color { get; set; } = default!;
    public float Alpha { get; set; } = default!;
    [FromTemplate] public Material[] Materials { get; set; } = default!;
}
