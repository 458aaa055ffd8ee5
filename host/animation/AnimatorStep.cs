namespace Zorlane.Host;

public sealed record AnimatorStep
{
    [FromTemplate] public string Name { get; set; } = default!;
    [FromTemplate] public Clip? Clip { get; set; } = default!;
    [FromTemplate] public string? When { get; set; } = default!;
    [FromTemplate] public bool Is { get; set; } = default!;
}
