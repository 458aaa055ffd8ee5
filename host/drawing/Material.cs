using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// How something is drawn: a shader, which the renderer finds by its name, and its values.
/// "Sprite" covers the background. "Add" adds light to it. "Copy" replaces it. "Tint" fills the picture's shape with the
/// drawable's colour. "Text" draws a distance field. "Outline" (x: width, up to 0.15 of the text's size) and "OutlineColor"
/// give it an outline, "Shadow" (x, y: distance as a fraction of the text's size) and "ShadowColor" a shadow.
/// "Ripple" distorts the texture with up to four waves, described by the vectors "_Wave0ParamSet0" and so on.
/// </summary>
public sealed class Material : Asset
{
    /// <summary>The default material of pictures.</summary>
    internal static readonly Material ForSprites = new("Sprite");

    internal static readonly Material ForText = new("Text");

    private readonly List<MaterialValue> _values = [];

    public Material(string shader) => Shader = shader;

    private Material() : this("Sprite")
    {
    }

    [FromTemplate] public string Shader { get; set; }

    /// <summary>Replaces the picture's own texture. A line repeats it.</summary>
    [FromTemplate] public Texture? Texture { get; set; }

    /// <summary>Like <see cref="Texture"/>, but a sprite from an atlas page.</summary>
    [FromTemplate] public Sprite? Sprite { get; set; }

    [FromTemplate] public Color Color { get; set; } = new(1, 1, 1);

    /// <summary>Offset of the texture, as a share of its size.</summary>
    [FromTemplate] public Vector2 TextureOffset { get; set; }

    [FromTemplate]
    public IReadOnlyList<MaterialValue> Values
    {
        get => _values;
        set
        {
            _values.Clear();
            foreach (var given in value)
                this[given.Name] = given.Value;
        }
    }

    public Vector4 this[string name]
    {
        get
        {
            foreach (var known in _values)
                if (known.Name == name)
                    return known.Value;
            return default;
        }
        set
        {
            foreach (var known in _values)
                if (known.Name == name)
                {
                    known.Value = value;
                    return;
                }
            _values.Add(new MaterialValue { Name = name, Value = value });
        }
    }

    internal Material Copy() => new(Shader)
    {
        Name = Name,
        Texture = Texture,
        Sprite = Sprite,
        Color = Color,
        TextureOffset = TextureOffset,
        Values = Values,
    };
}
