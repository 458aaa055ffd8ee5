namespace Zorlane.Host;

/// <summary>An entry of the drawing order: a component, the pane it is drawn in, and the combined alpha of its groups.</summary>
internal readonly record struct Sorted(Component Source, Pane Pane, float Alpha);
