namespace Zorlane.Host;

public sealed class TextInput : Widget
{
    [FromTemplate] public TextDrawable? Display { get; set; } = default!;
    public string Text { get; set; } = default!;
}
