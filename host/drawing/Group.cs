namespace Zorlane.Host;

/// <summary>Draws everything on its object and below as one thing.</summary>
public class Group : Component
{
    /// <summary>A line of `Layers.txt`; null: the layer of the group around it.</summary>
    [FromTemplate] public string? Layer { get; set; }

    [FromTemplate] public int Order { get; set; }

    /// <summary>The part of the world outside which the group is cut off; null: all of it shows.</summary>
    public Rect? Window { get; set; }

    /// <summary>Holds for all below.</summary>
    [FromTemplate] public float Alpha { get; set; } = 1;

    /// <summary>Holds for all below. Widgets that may not react still keep the pointer from what is behind them.</summary>
    [FromTemplate] public bool Interactable { get; set; } = true;
}
