/*
 * Validates the drawing in steps that depend on their order. CheckRows proves that the rows are
 * defined, equally long and made of known symbols, and CheckSymbols checks the entries behind
 * those symbols. CheckBigGems then reads rows and symbols without testing them again, using the
 * areas from FindAreas. The first fault ends the chain.
 */
namespace Lumbrel.Data;

/// <summary>Checks a pattern's drawing.</summary>
public sealed partial class LuConfigPattern
{
    internal const char Blank = ' ';

    public override string? DoCustomValidation()
    {
        if (SymbolDefinitions.IsNull)
            return "Null symbol definitions.";
        if (PatternData.IsNull)
            return "Null pattern data.";
        return CheckRows() ?? CheckSymbols() ?? CheckBigGems() ?? base.DoCustomValidation();
    }

    private string? CheckRows()
    {
        // A negative length means that no row has set it yet. The first row does so, and 0 counts
        // as a length too.
        int length = -1;
        for (int i = 0; i < PatternData.Count; i++)
        {
            if (PatternData.GetDefinedValue(i, null)?.Value is not { } row)
                return $"Empty pattern string at index {i}";
            if (length < 0)
                length = row.Length;
            if (row.Length != length)
                return $"Pattern string at index {i} is wrong length: Expected {length}, found {row.Length}";
            foreach (char symbol in row)
            {
                if (symbol != Blank && !SymbolDefinitions.ContainsKey(symbol.ToString()))
                    return "Unknown symbol in pattern: " + symbol;
            }
        }
        return null;
    }

    private string? CheckSymbols()
    {
        foreach ((string key, var squares) in SymbolDefinitions)
        {
            if (key.Length != 1)
                return $"Symbol key {key} is not a single character and needs to be at.";
            if (key[0] == Blank)
                return "Spaces are not allowed as symbols.";
            if (squares.Count == 0)
                return $"Symbol {key} has no gems in it.";

            // Compares each pair of entries once. Layers 0, -4 and 0 report a collision between
            // elements 0 and 2.
            for (int a = 0; a < squares.Count; a++)
            {
                for (int b = a + 1; b < squares.Count; b++)
                {
                    if (squares[a].Z.Value == squares[b].Z.Value)
                        return $"Z collision between elements {a} and {b} for symbol {key}";
                }
            }
        }
        return null;
    }

    private string? CheckBigGems()
    {
        var areas = FindAreas();
        // Areas of a single square are skipped here but stay in the list, so a big gem is still
        // compared with the ordinary gems around it.
        foreach (var big in areas)
        {
            if (big.Width <= 1 && big.Height <= 1)
                continue;
            // In a drawing of 5 rows, a gem of height 2 fits at row 3, as 3 + 2 is 5, but not at
            // row 4.
            if (big.Y + big.Height > PatternData.Count)
                return $"Big gem at {big.X},{big.Y} cannot extend off the bottom of the pattern's area.";
            if (big.X + big.Width > PatternData[big.Y].ValueNotNull!.Length)
                return $"Big gem at {big.X},{big.Y} cannot extend off the right of the pattern's area.";
            if (areas.Exists(big.Intersects))
                return $"Big gem at {big.X},{big.Y} cannot intersect other gems.";
        }
        return null;
    }

    /// <summary>The areas covered by all entries of the drawn symbols, row by row.</summary>
    private List<Area> FindAreas()
    {
        var areas = new List<Area>();
        for (int y = 0; y < PatternData.Count; y++)
        {
            string row = PatternData[y].ValueNotNull!;
            for (int x = 0; x < row.Length; x++)
            {
                if (row[x] == Blank)
                    continue;
                foreach (var square in SymbolDefinitions[row[x].ToString()])
                    areas.Add(new Area(x, y, square.Z, square.GemGroup.GroupSize.X, square.GemGroup.GroupSize.Y));
            }
        }
        return areas;
    }

    private readonly record struct Area(int X, int Y, int Z, int Width, int Height)
    {
        /// <summary>
        /// Areas with the same origin don't count, which keeps a gem from intersecting itself;
        /// CheckSymbols has already ruled out a shared layer within a symbol. Areas may touch: a
        /// gem of width 2 at column 0 leaves column 2 free, but not column 1.
        /// </summary>
        public bool Intersects(Area other) => (X != other.X || Y != other.Y) && Z == other.Z
            && X < other.X + other.Width && other.X < X + Width && Y < other.Y + other.Height && other.Y < Y + Height;
    }
}
