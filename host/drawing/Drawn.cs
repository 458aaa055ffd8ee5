namespace Zorlane.Host;

/// <summary>A drawn component and the area that it covers, in pixels.</summary>
public readonly record struct Drawn(Drawable Source, Rect Pixels);
