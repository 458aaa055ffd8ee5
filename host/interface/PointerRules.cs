namespace Zorlane.Host;

public sealed class PointerRules : Component
{
    [FromTemplate] public int DragThreshold { get; set; } = default!;
}
