namespace Zorlane.Host;

public sealed class RichLabel : TextDrawable;
