using System.Globalization;

namespace Lumbrel.Data;

/// <summary>For what content is needed; 0 doesn't say.</summary>
public sealed class LuDownloadCriteria
{
    public int BuildNumber;
    public int Puzzle;

    public override string ToString()
    {
        string text = "";
        if (BuildNumber > 0)
            text += string.Create(CultureInfo.InvariantCulture, $" BuildNumber: {BuildNumber}");
        if (Puzzle > 0)
            text += string.Create(CultureInfo.InvariantCulture, $" Puzzle: {Puzzle}");
        return text.Length > 0 ? text : "No criteria";
    }
}
