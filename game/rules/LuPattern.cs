using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A small board of gems that is laid over the main board or the reels. Never changes once it is made.</summary>
public sealed partial class LuPattern(ZoPointInt2d dimensions)
{
    public enum Operation
    {
        /// <summary>Every layer becomes what the pattern has there, also where it has nothing.</summary>
        Overwrite,

        /// <summary>Where the pattern has a gem, it takes the place of what is there.</summary>
        Replace,

        /// <summary>The pattern's pieces go on top of what is there.</summary>
        AddPieces,

        /// <summary>Where the pattern has a gem, what is there is destroyed piece by piece.</summary>
        Delete,

        /// <summary>Where the pattern has a gem, the pieces that pass the filter are destroyed.</summary>
        DeletePieces,
    }

    public Operation ApplyOperation { get; set; }

    /// <summary>Limits the layers, and for <see cref="Operation.DeletePieces"/> the pieces, that the pattern touches.</summary>
    public LuGemFilter? Filter { get; set; }

    public LuBoard Gems { get; } = new(dimensions.X, dimensions.Y);

    public string Name { get; set; } = "";

    public static LuPattern MakeFromConfig(string key, LuConfigPattern configPattern)
    {
        var rows = configPattern.PatternData;

        // Without a drawing the pattern covers nothing.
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

    /// <summary>Changes the target at once and tells what went and what came.</summary>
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
