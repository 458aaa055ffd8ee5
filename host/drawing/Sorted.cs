namespace Zorlane.Host;

/// <summary>Something in its place of the drawing order, with the pane that shows it and what the groups above leave of its alpha.</summary>
internal readonly record struct Sorted(Component Source, Pane Pane, float Alpha);
