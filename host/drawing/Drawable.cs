namespace Zorlane.Host;

/// <summary>The base of all visible components.</summary>
public abstract class Drawable : Component
{
    private Material[]? _materials;

    /// <summary>A line of `Layers.txt`, or null for the layer of the surrounding group.</summary>
    [FromTemplate] public string? Layer { get; set; }

    [FromTemplate] public int Order { get; set; }

    [FromTemplate] public Color Color { get; set; } = new(1, 1, 1);

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>The material, which may be shared with other drawables.</summary>
    [FromTemplate]
    public Material? Material
    {
        get;
        set => (field, _materials) = (value, null);
    }

    /// <summary>
    /// The material as a list with one entry. Reading it creates a copy for this object, which can be changed freely.
    /// </summary>
    public Material[] Materials
    {
        get
        {
            if (_materials is null)
            {
                Material = (Material ?? Standard).Copy();
                _materials = [Material];
            }
            return _materials;
        }
        set
        {
            Material = value.Length > 0 ? value[0] : null;
            _materials = value.Length > 0 ? value : null;
        }
    }

    /// <summary>The material in use, read without creating a copy for this object.</summary>
    internal Material CurrentMaterial => _materials?[0] ?? Material ?? Standard;

    private protected virtual Material Standard => Material.ForSprites;

    internal virtual void Draw(Pen pen)
    {
    }
}
