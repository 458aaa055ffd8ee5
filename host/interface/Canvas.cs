namespace Zorlane.Host;

public sealed class Canvas : Group
{
    [FromTemplate] public Camera? Camera { get; set; } = default!;
}
