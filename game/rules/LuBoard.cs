using System.Collections.Immutable;
using System.Linq;
using System.Runtime.InteropServices;
using Lumbrel.Backend;
using Lumbrel.Behaviours;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>
/// The grid that the rules work on: the main board, the row of reels, or a pattern. A square holds groups on layers; on
/// layer 0 gems are shot, matched and dropped, and what stays in its square lies below it. Row 0 is the top row.
/// </summary>
public sealed partial class LuBoard
{
    /// <summary>Means "no square", in particular the space above the board.</summary>
    public static readonly ZoPointInt3d NoSquare = new(-1, -1, -1);

    public static readonly LuGemFilter MissingSquareFilter = LuGemFilter.RequireTag(Tag.MissingSquare);

    private static readonly LuSpaceBelowBehaviorMakeGems _makeGems = new();

    /// <summary>Indexed by square, column by column; the layers of a square from the deepest.</summary>
    private readonly ImmutableArray<GemGroupWithZ>[] _pieces;

    /// <summary>The groups of layer 0 again, for speed: nearly every question is about them.</summary>
    private readonly LuGemGroup?[] _playLayer;

    /// <summary>Computed on first use, and again after the board's shape has changed.</summary>
    private bool[]? _topmostRow;

    public LuBoard(int cols, int rows)
    {
        Dimensions = new ZoPointInt2d(cols, rows);
        _playLayer = new LuGemGroup?[cols * rows];
        _pieces = new ImmutableArray<GemGroupWithZ>[cols * rows];
        Array.Fill(_pieces, []);
        OffBoardGemGenerator.AddPiece(new LuGemPiece { SpaceBelowBehavior = _makeGems });
    }

    /// <summary>X columns and Y rows.</summary>
    public ZoPointInt2d Dimensions { get; }

    /// <summary>The current level; its set decides how much a gem scores.</summary>
    public LuProgressSpot CurrentSpot { get; set; } = LuProgressSpot.NoSpot();

    /// <summary>A group above the top row that orders the new gems.</summary>
    public LuGemGroup OffBoardGemGenerator { get; set; } = new();

    /// <summary>The group on exactly this layer; null off the board.</summary>
    public LuGemGroup? GetGemAt(int x, int y, int z)
    {
        if (!IsOnBoard(x, y))
            return null;
        if (z == 0)
            return _playLayer[IndexOf(x, y)];
        foreach (var entry in _pieces[IndexOf(x, y)])
        {
            if (entry.Z == z)
                return entry.Gem;
        }
        return null;
    }

    public LuGemGroup? GetGemAt(ZoPointInt3d pos) => GetGemAt(pos.X, pos.Y, pos.Z);

    /// <summary>
    /// A snapshot of the square, the deepest layer first, so callers may change the board while they go through it. Empty off the
    /// board, where parts of a big object may reach.
    /// </summary>
    public ImmutableArray<GemGroupWithZ> GetGemsInSquare(int x, int y) => IsOnBoard(x, y) ? _pieces[IndexOf(x, y)] : [];

    public ImmutableArray<GemGroupWithZ> GetGemsInSquare(ZoPointInt2d pos) => GetGemsInSquare(pos.X, pos.Y);

    public List<int> GetOccupiedZs(int x, int y) => [.. GetGemsInSquare(x, y).Select(static entry => entry.Z)];

    public List<int> GetOccupiedZs(ZoPointInt2d pos) => GetOccupiedZs(pos.X, pos.Y);

    /// <summary>The number of the deepest layer in a square; 0 for an empty square.</summary>
    public int GetMinimumZ(int x, int y) => GetGemsInSquare(x, y) is [var deepest, ..] ? deepest.Z : 0;

    public int GetMinimumZ()
    {
        int minimum = 0;
        foreach (var square in _pieces)
            minimum = square.Length > 0 ? Math.Min(minimum, square[0].Z) : minimum;
        return minimum;
    }

    public bool IsPointOnBoard(ZoPointInt2d point) => IsOnBoard(point.X, point.Y);

    public bool IsPointOnBoard(ZoPointInt3d point) => IsOnBoard(point.X, point.Y);

    public bool IsTappable(ZoPointInt2d point) => GetGemAt(point.X, point.Y, 0)?.IsTopmost(Tag.Tappable) == true;

    /// <summary>Puts a group on a layer and replaces the one there. Off the board nothing happens.</summary>
    public void InsertGemAt(LuGemGroup gem, int x, int y, int z)
    {
        ZoAssert.AssertIsNotNull(gem);
        if (MissingSquareFilter.Matches(gem))
            ClearTopmostRowCache();
        if (!IsOnBoard(x, y))
            return;

        ref var square = ref _pieces[IndexOf(x, y)];
        int index = 0;
        while (index < square.Length && square[index].Z < z)
            index++;
        if (index < square.Length && square[index].Z == z)
        {
            if (square[index].Gem == gem)
                return;
            RemoveGemAt(x, y, z);
        }
        square = square.Insert(index, new GemGroupWithZ(z, gem));
        if (z == 0)
            _playLayer[IndexOf(x, y)] = gem;
    }

    public void InsertGemAt(LuGemGroup gem, ZoPointInt3d pos) => InsertGemAt(gem, pos.X, pos.Y, pos.Z);

    public void RemoveGemAt(int x, int y, int z)
    {
        if (!IsOnBoard(x, y))
            return;
        ref var square = ref _pieces[IndexOf(x, y)];
        for (int i = 0; i < square.Length; i++)
        {
            if (square[i].Z != z)
                continue;
            if (MissingSquareFilter.Matches(square[i].Gem))
                ClearTopmostRowCache();
            square = square.RemoveAt(i);
            if (z == 0)
                _playLayer[IndexOf(x, y)] = null;
            return;
        }
    }

    public void RemoveGemAt(ZoPointInt3d pos) => RemoveGemAt(pos.X, pos.Y, pos.Z);

    /// <summary>
    /// Puts a gem on the play layer for a moment, to see what it would match there. The caller must put back the returned group.
    /// Other layers, counts and the board's shape don't change.
    /// </summary>
    internal LuGemGroup? SwapInPlayLayer(ZoPointInt2d square, LuGemGroup? gem)
    {
        ref var shown = ref _playLayer[IndexOf(square.X, square.Y)];
        var present = shown;
        shown = gem;
        return present;
    }

    /// <summary>Sets the mixes from which gems fall into the board. The list is not copied.</summary>
    public void SetBoardGemMixNames(List<string> mixNames) => OffBoardGemGenerator.GetPieceAt(0).GemMixNames = mixNames;

    /// <summary>Whether a square of the play layer lies on the upper edge of the board's shape.</summary>
    public bool IsTopmostRow(ZoPointInt3d position)
    {
        ZoAssert.AssertIsTrue(position.Z == 0 && IsPointOnBoard(position), "Only squares of the play layer have a place in the board's shape");
        CacheTopmostRowData();
        return IsPointOnBoard(position) && _topmostRow![IndexOf(position.X, position.Y)];
    }

    public void ClearTopmostRowCache() => _topmostRow = null;

    public void CacheTopmostRowData()
    {
        if (_topmostRow is not null)
            return;
        _topmostRow = new bool[_pieces.Length];
        int first = FindRow(0, 1) ?? 0;
        int last = FindRow(Dimensions.Y - 1, -1) ?? Dimensions.Y - 1;
        int middle = first + (last - first) / 2;
        for (int y = first; y <= middle; y++)
        {
            for (int x = 0; x < Dimensions.X; x++)
            {
                int top = GetTop(x, first, last);
                _topmostRow[IndexOf(x, y)] = !IsMissing(x, y)
                    && (top == y || IsExposedBeside(x + 1) || IsExposedBeside(x - 1));

                bool IsExposedBeside(int neighbour)
                {
                    int neighbourTop = GetTop(neighbour, first, last);
                    return top < neighbourTop && neighbourTop <= middle && neighbourTop - top <= 2 && y <= neighbourTop;
                }
            }
        }
    }

    /// <summary>Copies the board for a look-ahead game, without score, orders and bursts.</summary>
    public LuBoard MakeCopyForAI(Dictionary<object, object> originalsAndCopies)
    {
        if (originalsAndCopies.TryGetValue(this, out object? known))
            return (LuBoard)known;
        var copy = new LuBoard(Dimensions.X, Dimensions.Y);
        for (int i = 0; i < _pieces.Length; i++)
        {
            if (_pieces[i].IsEmpty)
                continue;
            var square = new GemGroupWithZ[_pieces[i].Length];
            for (int layer = 0; layer < square.Length; layer++)
            {
                square[layer] = new GemGroupWithZ(_pieces[i][layer].Z, _pieces[i][layer].Gem.MakeCopyForAI(originalsAndCopies));
                if (square[layer].Z == 0)
                    copy._playLayer[i] = square[layer].Gem;
            }
            copy._pieces[i] = ImmutableCollectionsMarshal.AsImmutableArray(square);
        }
        copy.SetBoardGemMixNames(OffBoardGemGenerator.GetPieceAt(0).GemMixNames);
        originalsAndCopies.Add(this, copy);
        return copy;
    }

    private int IndexOf(int x, int y) => x * Dimensions.Y + y;

    private bool IsOnBoard(int x, int y) => (uint)x < (uint)Dimensions.X && (uint)y < (uint)Dimensions.Y;

    private bool IsMissing(int x, int y) => GetGemAt(x, y, 0) is { } gem && MissingSquareFilter.Matches(gem);

    /// <summary>The first row in a direction that has at least one square that is no hole.</summary>
    private int? FindRow(int start, int step)
    {
        for (int y = start; y >= 0 && y < Dimensions.Y; y += step)
        {
            for (int x = 0; x < Dimensions.X; x++)
            {
                if (!IsMissing(x, y))
                    return y;
            }
        }
        return null;
    }

    /// <summary>The first row of a column that is no hole, not counting the last row; -1 when there is none.</summary>
    private int GetTop(int x, int first, int last)
    {
        for (int y = first; y < last && x >= 0 && x < Dimensions.X; y++)
        {
            if (!IsMissing(x, y))
                return y;
        }
        return -1;
    }

    /// <summary>A group and the layer on which it lies.</summary>
    public readonly record struct GemGroupWithZ(int Z, LuGemGroup Gem);
}
