namespace Zorlane.Host;

public sealed class ScrollView : Widget
{
    [FromTemplate] public Rectangle? Content { get; set; } = default!;
    public float Scrolled { get; set; } = default!;
}
