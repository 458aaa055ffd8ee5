namespace Zorlane.Host;

/// <summary>Something that was drawn, and the pixels it lies within.</summary>
public readonly record struct Drawn(Drawable Source, Rect Pixels);
