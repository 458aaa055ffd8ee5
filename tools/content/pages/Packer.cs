namespace Lumbrel.Content.Pages;

/// <summary>
/// Places rectangles on a page from the top, each where its lower edge is highest. It only stores the outline of the filled area.
/// </summary>
internal sealed class Packer(int width, int height)
{
    private readonly List<(int X, int Y, int Width)> _outline = [(0, 0, width)];

    /// <summary>The number of rows used so far.</summary>
    public int Height { get; private set; }

    /// <summary>
    /// Places all of them on as few pages as possible, with the page width that wastes the least space. The positions depend on
    /// the given order, so equal input gives equal pages.
    /// </summary>
    public static (int Width, List<int> Heights, List<(int Page, int X, int Y)> Places) Pack(IReadOnlyList<(int Width, int Height)> sizes, int largest)
    {
        (int Width, List<int> Heights, List<(int Page, int X, int Y)> Places)? best = null;
        long bestArea = long.MaxValue;
        for (int width = 64; width <= largest; width *= 2)
        {
            if (PackAt(width, largest, sizes) is not { } packed)
                continue;
            long area = 0;
            foreach (int used in packed.Heights)
                area += (long)width * used;
            if (best is null || packed.Heights.Count < best.Value.Heights.Count || (packed.Heights.Count == best.Value.Heights.Count && area < bestArea))
                (best, bestArea) = ((width, packed.Heights, packed.Places), area);
        }
        return best ?? throw new InvalidDataException($"a picture is larger than a page, which has {largest} pixels each way");
    }

    private static (List<int> Heights, List<(int Page, int X, int Y)> Places)? PackAt(int width, int height, IReadOnlyList<(int Width, int Height)> sizes)
    {
        var pages = new List<Packer>();
        var places = new List<(int Page, int X, int Y)>();
        foreach (var size in sizes)
        {
            if (size.Width > width || size.Height > height)
                return null;
            int page = 0;
            (int X, int Y)? place = null;
            for (; place is null; page++)
            {
                if (page == pages.Count)
                    pages.Add(new Packer(width, height));
                place = pages[page].Add(size.Width, size.Height);
            }
            places.Add((page - 1, place.Value.X, place.Value.Y));
        }
        return (pages.ConvertAll(page => page.Height), places);
    }

    private (int X, int Y)? Add(int wide, int high)
    {
        (int X, int Y)? best = null;
        for (int i = 0; i < _outline.Count; i++)
            if (LowestAt(i, wide) is { } y && y + high <= height && (best is null || y < best.Value.Y))
                best = (_outline[i].X, y);
        if (best is not { } place)
            return null;

        Cover(place.X, wide, place.Y + high);
        Height = Math.Max(Height, place.Y + high);
        return place;
    }

    /// <summary>
    /// Returns the first free row for a rectangle of this width that begins at this part of the outline, or null if it would
    /// exceed the page.
    /// </summary>
    private int? LowestAt(int piece, int wide)
    {
        int end = _outline[piece].X + wide, y = 0;
        if (end > width)
            return null;
        for (int i = piece; i < _outline.Count && _outline[i].X < end; i++)
            y = Math.Max(y, _outline[i].Y);
        return y;
    }

    private void Cover(int x, int wide, int y)
    {
        int end = x + wide, at = _outline.FindIndex(piece => piece.X == x);
        while (at < _outline.Count && _outline[at].X < end)
        {
            var piece = _outline[at];
            _outline.RemoveAt(at);
            if (piece.X + piece.Width > end)
                _outline.Insert(at, (end, piece.Y, piece.X + piece.Width - end));
        }
        _outline.Insert(at, (x, y, wide));
    }
}
