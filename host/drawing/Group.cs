namespace Zorlane.Host;

public class Group : Component
{
    [FromTemplate] public string? Layer { get; set; } = default!;
    [FromTemplate] public int Order { get; set; } = default!;
    [FromTemplate] public float Alpha { get; set; } = default!;
    [FromTemplate] public bool Interactable { get; set; } = default!;
}
