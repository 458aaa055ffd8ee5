namespace Zorlane.Host;

public sealed class ToggleGroup : Component
{
    [FromTemplate] public bool AllowAllOff { get; set; } = default!;
}
