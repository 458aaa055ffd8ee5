namespace Zorlane.Host;

/// <summary>A component that was drawn, and its bounds in pixels.</summary>
public readonly record struct Drawn(Drawable Source, Rect Pixels);
