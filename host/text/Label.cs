namespace Zorlane.Host;

public sealed class Label : TextDrawable;
