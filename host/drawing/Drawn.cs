namespace Zorlane.Host;

public readonly record struct Drawn(Drawable Source, Rect Pixels);
