/*
 * Describes a build and a puzzle as text, leaving out numbers that aren't above zero.
 */
using System.Globalization;

namespace Lumbrel.Data;

/// <summary>Describes the content for which bundles are needed. 0 means "not specified".</summary>
public sealed class LuDownloadCriteria
{
    public int BuildNumber;
    public int Puzzle;

    public override string ToString()
    {
        // Each part brings its own leading space, so build 12 with puzzle 3 gives " BuildNumber:
        // 12 Puzzle: 3".
        string text = "";
        if (BuildNumber > 0)
            text += string.Create(CultureInfo.InvariantCulture, $" BuildNumber: {BuildNumber}");
        if (Puzzle > 0)
            text += string.Create(CultureInfo.InvariantCulture, $" Puzzle: {Puzzle}");
        return text.Length > 0 ? text : "No criteria";
    }
}
