using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A small board of gems that is laid over the main board or the reels. Immutable once it is made.</summary>
public sealed partial class LuPattern(ZoPointInt2d dimensions)
{
    public enum Operation
    {
        /// <summary>Every layer gets what the pattern has there, even if that is nothing.</summary>
        Overwrite,

        /// <summary>Where the pattern has a gem, that gem replaces the one on the board.</summary>
        Replace,

        /// <summary>The pattern's pieces are put on top of the board's.</summary>
        AddPieces,

        /// <summary>Where the pattern has a gem, the board's gem is destroyed piece by piece.</summary>
        Delete,

        /// <summary>Where the pattern has a gem, the board's pieces that match the filter are destroyed.</summary>
        DeletePieces,
    }

    public Operation ApplyOperation { get; set; }

    /// <summary>Limits which layers the pattern changes, and for <see cref="Operation.DeletePieces"/> which pieces.</summary>
    public LuGemFilter? Filter { get; set; }

    public LuBoard Gems { get; } = new(dimensions.X, dimensions.Y);

    public string Name { get; set; } = "";

    public static LuPattern MakeFromConfig(string key, LuConfigPattern configPattern)
    {
        var rows = configPattern.PatternData;

        // Without rows the pattern covers nothing.
        var pattern = new LuPattern(new ZoPointInt2d(rows.Count == 0 ? 0 : rows[0].Value?.Length ?? 0, rows.Count))
        {
            ApplyOperation = configPattern.ApplyOperation,
            Name = key,
            Filter = configPattern.Filter.Value is { } filter ? LuGemFilter.MakeFromConfig(filter) : null,
        };
        for (int y = 0; y < rows.Count; y++)
        {
            string row = rows[y].Value ?? "";
            for (int x = 0; x < row.Length; x++)
            {
                if (row[x] == LuConfigPattern.Blank || configPattern.SymbolDefinitions.GetDefinedValue(row[x].ToString()) is not { } squares)
                    continue;
                foreach (var square in squares)
                {
                    if (LuGemGroup.MakeFromConfig(square.GemGroup) is { Pieces.Count: > 0 } gem)
                        pattern.Gems.InsertGemAt(gem, x, y, square.Z);
                }
            }
        }
        return pattern;
    }

    /// <summary>Changes the target board at once and returns what was destroyed and created.</summary>
    public LuMoveResults Apply(
        LuBoard targetBoard, ZoPointInt2d offset, ZoPointInt2d boardSlide, float animateTime, bool easeIn, bool easeOut, LuGameLogic logic)
    {
        var root = LuMoveResultsApplyPattern.GetFromPool(0f, offset, boardSlide, this, targetBoard, animateTime, easeIn, easeOut);
        var application = new Application(this, targetBoard, root, logic);
        for (int x = 0; x < targetBoard.Dimensions.X; x++)
        {
            for (int y = 0; y < targetBoard.Dimensions.Y; y++)
            {
                var patternSquare = new ZoPointInt2d(x, y) - offset;
                if (!Gems.IsPointOnBoard(patternSquare))
                    continue;
                var layers = new SortedSet<int>(targetBoard.GetOccupiedZs(x, y));
                layers.UnionWith(Gems.GetOccupiedZs(patternSquare));
                foreach (int z in layers)
                    application.ApplyLayer(new ZoPointInt3d(x, y, z), Gems.GetGemAt(patternSquare.X, patternSquare.Y, z));
            }
        }
        return root;
    }
}
