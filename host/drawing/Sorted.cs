namespace Zorlane.Host;

/// <summary>A component in the drawing order, with the pane that shows it and the combined alpha of its groups.</summary>
internal readonly record struct Sorted(Component Source, Pane Pane, float Alpha);
