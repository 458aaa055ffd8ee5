using System.Numerics;

namespace Zorlane.Host;

/// <summary>A finished frame for the renderer, back to front. The same object is reused for every frame.</summary>
public sealed class DrawList
{
    private readonly Batcher _batcher = new();
    private Vertex[] _vertices = new Vertex[4096];
    private Vertex[] _sorted = new Vertex[4096];
    private Drawn[] _items = new Drawn[512];
    private int _vertexCount;
    private int _itemCount;
    private Vector2 _low;
    private Vector2 _high;

    public Color Background { get; private set; }

    public int AntiAliasing { get; private set; }

    /// <summary>The window's size when the list was created.</summary>
    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>A placeholder for everything that was drawn before the batch that uses it.</summary>
    public Texture Frame { get; } = new(1, 1);

    /// <summary>Four vertices per quad: lower left, upper left, upper right, lower right, before rotation. Sorted by batch.</summary>
    public ReadOnlySpan<Vertex> Vertices => _sorted.AsSpan(0, _vertexCount);

    public ReadOnlySpan<Batch> Batches => _batcher.Batches;

    /// <summary>Each drawable that was drawn and its area, even if that is outside the window.</summary>
    public ReadOnlySpan<Drawn> Items => _items.AsSpan(0, _itemCount);

    internal void Begin(int width, int height, Color background, int antiAliasing)
    {
        (Width, Height, Background, AntiAliasing) = (width, height, background, antiAliasing);

        // Drop the references of the last frame, so that destroyed objects can be freed.
        Array.Clear(_items, 0, _itemCount);
        _vertexCount = _itemCount = 0;
        _batcher.Begin(width, height);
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
        bool isSeen = low.X < high.X && low.Y < high.Y && low.X < Width && low.Y < Height && high.X > 0 && high.Y > 0;
        if (!isSeen)
            return;

        if (_vertexCount == _vertices.Length)
            Array.Resize(ref _vertices, _vertexCount * 2);
        (_vertices[_vertexCount++], _vertices[_vertexCount++], _vertices[_vertexCount++], _vertices[_vertexCount++]) = (a, b, c, d);
        _batcher.Add(material, texture, low, high);
    }

    /// <summary>Draws the material over the whole window, or a mesh over it.</summary>
    internal void AddOver(Material material, Mesh? mesh)
    {
        var texture = material.Texture ?? Texture.White;
        var window = new Vector2(Width, Height);
        uint color = Ink.Of(material.Color, covers: material.Shader != "Add");
        _batcher.Close();
        if (mesh is null)
            Add(material, texture, Corner(Vector2.Zero), Corner(Vector2.UnitY), Corner(Vector2.One), Corner(Vector2.UnitX));
        else
        {
            // A triangle becomes a quad whose last two corners are the same.
            for (int i = 0; i + 2 < mesh.Triangles.Length; i += 3)
                Add(material, texture, Point(mesh.Triangles[i]), Point(mesh.Triangles[i + 1]), Point(mesh.Triangles[i + 2]), Point(mesh.Triangles[i + 2]));
        }
        _batcher.Close(mesh);
        BeginItem();

        Vertex Corner(Vector2 place) => new(place * window, new Vector2(place.X, 1 - place.Y), color);

        Vertex Point(int index)
        {
            var (place, point) = (mesh!.Positions[index], mesh.TexturePoints[index]);
            return new Vertex(new Vector2(place.X, place.Y) * window, new Vector2(point.X, 1 - point.Y), color);
        }
    }

    internal void End()
    {
        if (_sorted.Length < _vertices.Length)
            _sorted = new Vertex[_vertices.Length];
        _batcher.Sort(_vertices.AsSpan(0, _vertexCount), _sorted);
    }
}
