namespace Zorlane.Host;

/// <summary>Draws everything on its object and its children as one unit.</summary>
public class Group : Component
{
    /// <summary>A line of `Layers.txt`. Null means the layer of the surrounding group.</summary>
    [FromTemplate] public string? Layer { get; set; }

    [FromTemplate] public int Order { get; set; }

    /// <summary>The part of the world to which the group is clipped, or null.</summary>
    public Rect? Window { get; set; }

    /// <summary>Multiplied with the alpha of everything below.</summary>
    [FromTemplate] public float Alpha { get; set; } = 1;
}
