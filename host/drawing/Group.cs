namespace Zorlane.Host;

/// <summary>Draws everything on its object and below it as one unit.</summary>
public class Group : Component
{
    /// <summary>A line of `Layers.txt`, or null for the layer of the surrounding group.</summary>
    [FromTemplate] public string? Layer { get; set; }

    [FromTemplate] public int Order { get; set; }

    /// <summary>The part of the world in which the group is visible. Null for no limit.</summary>
    public Rect? Window { get; set; }

    /// <summary>Applies to everything below.</summary>
    [FromTemplate] public float Alpha { get; set; } = 1;

    /// <summary>Applies to everything below. Disabled widgets still block the pointer for objects behind them.</summary>
    [FromTemplate] public bool Interactable { get; set; } = true;
}
