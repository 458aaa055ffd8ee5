namespace Zorlane.Host;

public class Toggle : Widget
{
    [FromTemplate] public bool IsOn { get; set; } = default!;
    public event Action<bool>? Changed { add => throw null!; remove => throw null!; }
    [FromTemplate] public Drawable? Mark { get; set; } = default!;
    [FromTemplate] public ToggleGroup? Group { get; set; } = default!;
}
