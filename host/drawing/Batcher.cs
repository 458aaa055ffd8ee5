using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// Collects quads with the same material and texture into batches, also when other quads come between them, unless one of those
/// may lie under a later quad. The picture stays the same, with far fewer batches.
/// </summary>
internal sealed class Batcher
{
    /// <summary>The window is divided into this many parts, both horizontally and vertically, to find overlaps.</summary>
    private const int Parts = 64;

    /// <summary>The last batch drawn into each part.</summary>
    private readonly int[] _top = new int[Parts * Parts];

    private Batch[] _batches = new Batch[64];
    private int _batchCount;

    /// <summary>No more quads may be added to batches before this one.</summary>
    private int _closed;

    /// <summary>The batch of each quad.</summary>
    private int[] _batchOf = new int[1024];
    private int _quadCount;

    /// <summary>Used while sorting: the position of the next quad of each batch.</summary>
    private int[] _nextQuads = new int[64];
    private Vector2 _partsPerPixel;

    public ReadOnlySpan<Batch> Batches => _batches.AsSpan(0, _batchCount);

    public void Begin(int width, int height)
    {
        // Drop the references of the last frame, so that unloaded assets can be freed.
        Array.Clear(_batches, 0, _batchCount);
        Array.Clear(_top);
        _batchCount = _quadCount = _closed = 0;
        _partsPerPixel = new Vector2(Parts) / new Vector2(width, height);
    }

    /// <summary>Adds the next quad. The corners give its bounds in pixels.</summary>
    public void Add(Material material, Texture texture, Vector2 low, Vector2 high)
    {
        Vector2 last = new(Parts - 1);
        low = Vector2.Clamp(low * _partsPerPixel, Vector2.Zero, last);
        high = Vector2.Clamp(high * _partsPerPixel, Vector2.Zero, last);
        int left = (int)low.X, width = (int)high.X - left + 1, bottom = (int)low.Y, top = (int)high.Y;

        int under = _closed;
        for (int row = bottom; row <= top; row++)
        {
            foreach (int batch in _top.AsSpan(row * Parts + left, width))
                under = Math.Max(under, batch);
        }
        int place = Find(material, texture, under);
        for (int row = bottom; row <= top; row++)
            _top.AsSpan(row * Parts + left, width).Fill(place);

        if (_quadCount == _batchOf.Length)
            Array.Resize(ref _batchOf, _quadCount * 2);
        _batchOf[_quadCount++] = place;
    }

    /// <summary>
    /// Makes everything that follows lie over what was added so far. The mesh, if any, is noted in the batch that was drawn from
    /// it.
    /// </summary>
    public void Close(Mesh? mesh = null)
    {
        if (mesh is not null && _batchCount > _closed)
            _batches[_closed] = _batches[_closed] with { Mesh = mesh };
        _closed = _batchCount;
    }

    /// <summary>Copies the quads so that those of each batch are consecutive.</summary>
    public void Sort(ReadOnlySpan<Vertex> quads, Span<Vertex> sorted)
    {
        int first = 0;
        for (int i = 0; i < _batchCount; i++)
        {
            _batches[i] = _batches[i] with { FirstQuad = first };
            _nextQuads[i] = first;
            first += _batches[i].Quads;
        }
        for (int i = 0; i < _quadCount; i++)
            quads.Slice(i * 4, 4).CopyTo(sorted[(_nextQuads[_batchOf[i]]++ * 4)..]);
    }

    private int Find(Material material, Texture texture, int under)
    {
        for (int i = under; i < _batchCount; i++)
        {
            ref var batch = ref _batches[i];
            if (ReferenceEquals(batch.Material, material) && ReferenceEquals(batch.Texture, texture))
            {
                batch = batch with { Quads = batch.Quads + 1 };
                return i;
            }
        }
        if (_batchCount == _batches.Length)
        {
            Array.Resize(ref _batches, _batchCount * 2);
            Array.Resize(ref _nextQuads, _batchCount * 2);
        }
        _batches[_batchCount] = new Batch(material, texture, 0, 1, null);
        return _batchCount++;
    }
}
