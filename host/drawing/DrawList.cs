using System.Numerics;

namespace Zorlane.Host;

/// <summary>A finished frame for the renderer, back to front. Kept from frame to frame with all its room.</summary>
public sealed class DrawList
{
    private Vertex[] _vertices = new Vertex[4096];
    private Batch[] _batches = new Batch[64];
    private Drawn[] _items = new Drawn[512];
    private int _vertexCount;
    private int _batchCount;
    private int _itemCount;
    private Vector2 _low;
    private Vector2 _high;

    public Color Background { get; private set; }

    public int AntiAliasing { get; private set; }

    /// <summary>The window's size when the list was made.</summary>
    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>Stands for everything that was drawn before the batch that uses it.</summary>
    public Texture Frame { get; } = new(1, 1);

    /// <summary>Game time, for shaders that move.</summary>
    public float Now { get; private set; }

    /// <summary>Four a quad: lower left, upper left, upper right, lower right, before it is turned.</summary>
    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, _vertexCount);

    public ReadOnlySpan<Batch> Batches => _batches.AsSpan(0, _batchCount);

    /// <summary>Each drawable that shows something and where it went, also when that is outside the window.</summary>
    public ReadOnlySpan<Drawn> Items => _items.AsSpan(0, _itemCount);

    internal void Begin(int width, int height, Color background, int antiAliasing, float now)
    {
        (Width, Height, Background, AntiAliasing, Now) = (width, height, background, antiAliasing, now);

        // Nothing that is gone may be held by what the last frame left behind.
        Array.Clear(_batches, 0, _batchCount);
        Array.Clear(_items, 0, _itemCount);
        _vertexCount = _batchCount = _itemCount = 0;
        BeginItem();
    }

    internal void BeginItem() => (_low, _high) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));

    internal void EndItem(Drawable source)
    {
        if (!(_low.X <= _high.X))
            return;
        if (_itemCount == _items.Length)
            Array.Resize(ref _items, _itemCount * 2);
        _items[_itemCount++] = new Drawn(source, new Rect(_low.X, _low.Y, _high.X - _low.X, _high.Y - _low.Y));
        BeginItem();
    }

    internal void Add(Material material, Texture texture, in Vertex a, in Vertex b, in Vertex c, in Vertex d)
    {
        var low = Vector2.Min(Vector2.Min(a.Pixels, b.Pixels), Vector2.Min(c.Pixels, d.Pixels));
        var high = Vector2.Max(Vector2.Max(a.Pixels, b.Pixels), Vector2.Max(c.Pixels, d.Pixels));
        _low = Vector2.Min(_low, low);
        _high = Vector2.Max(_high, high);
        if (!(low.X < Width && low.Y < Height && high.X > 0 && high.Y > 0))
            return;

        if (_vertexCount + 4 > _vertices.Length)
            Array.Resize(ref _vertices, _vertices.Length * 2);
        var quad = _vertices.AsSpan(_vertexCount, 4);
        (quad[0], quad[1], quad[2], quad[3]) = (a, b, c, d);
        int place = _vertexCount / 4;
        _vertexCount += 4;

        if (_batchCount > 0)
        {
            ref Batch last = ref _batches[_batchCount - 1];
            if (ReferenceEquals(last.Material, material) && ReferenceEquals(last.Texture, texture) && last.Mesh is null)
            {
                last = last with { Quads = last.Quads + 1 };
                return;
            }
        }
        AddBatch(new Batch(material, texture, place, 1, null));
    }

    /// <summary>Covers the window, or draws a mesh over it.</summary>
    internal void AddOver(Material material, Mesh? mesh)
    {
        var texture = material.Texture ?? Texture.White;
        var window = new Vector2(Width, Height);
        uint color = Ink.Of(material.Color, covers: material.Shader != "Add");
        if (mesh is null)
            Add(material, texture, Corner(Vector2.Zero), Corner(Vector2.UnitY), Corner(Vector2.One), Corner(Vector2.UnitX));
        else
        {
            // A triangle is a quad whose last two corners fall together.
            for (int i = 0; i + 2 < mesh.Triangles.Length; i += 3)
                Add(material, texture, Point(mesh.Triangles[i]), Point(mesh.Triangles[i + 1]), Point(mesh.Triangles[i + 2]), Point(mesh.Triangles[i + 2]));
            if (_batchCount > 0)
                _batches[_batchCount - 1] = _batches[_batchCount - 1] with { Mesh = mesh };
        }
        BeginItem();

        Vertex Corner(Vector2 place) => new(place * window, new Vector2(place.X, 1 - place.Y), color);

        Vertex Point(int index)
        {
            var (place, point) = (mesh!.Positions[index], mesh.TexturePoints[index]);
            return new Vertex(new Vector2(place.X, place.Y) * window, new Vector2(point.X, 1 - point.Y), color);
        }
    }

    private void AddBatch(Batch batch)
    {
        if (_batchCount == _batches.Length)
            Array.Resize(ref _batches, _batchCount * 2);
        _batches[_batchCount++] = batch;
    }
}
