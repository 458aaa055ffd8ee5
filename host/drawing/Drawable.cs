namespace Zorlane.Host;

/// <summary>Base class of all components that draw something.</summary>
public abstract class Drawable : Component
{
    private Material[]? _materials;

    /// <summary>A line of `Layers.txt`. Null means the layer of the surrounding group.</summary>
    [FromTemplate] public string? Layer { get; set; }

    [FromTemplate] public int Order { get; set; }

    [FromTemplate] public Color Color { get; set; } = new(1, 1, 1);

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>The material, which other drawables may share.</summary>
    [FromTemplate]
    public Material? Material
    {
        get;
        set => (field, _materials) = (value, null);
    }

    /// <summary>An array with the one material. The getter first replaces a shared material by a copy, which the caller may change.</summary>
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

    /// <summary>The material to draw with. Unlike <see cref="Materials"/>, reading it makes no copy.</summary>
    internal Material CurrentMaterial => _materials?[0] ?? Material ?? Standard;

    private protected virtual Material Standard => Material.ForSprites;

    internal virtual void Draw(Pen pen)
    {
    }
}
