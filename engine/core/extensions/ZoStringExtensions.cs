using System.Globalization;
using System.Text.RegularExpressions;

namespace Zorlane.Engine.Core;

public static partial class ZoStringExtensions
{
    /// <summary>Composite formatting that can't fail: a malformed format is returned unchanged.</summary>
    public static string FormatSafe(this string? format, object? a0, object? a1 = null, object? a2 = null)
    {
        format ??= "";
        if (a0 is null && a1 is null && a2 is null)
            return format;
        try
        {
            return string.Format(CultureInfo.CurrentCulture, format, a0, a1, a2);
        }
        catch (Exception) // a malformed format, or an argument whose ToString fails
        {
            return format;
        }
    }

    public static string WrapInQuotes(this string? value)
    {
        if (value is null)
            return "\"\"";
        return value.StartsWith('"') && value.EndsWith('"') ? value : "\"" + value + "\"";
    }

    /// <summary>"MyHTTPServer" → "My HTTP Server".</summary>
    public static string? SplitCamelCase(this string? value) => value is null ? null : WordStart().Replace(value, " $0");

    public static string? RemoveSpaces(this string? value) => value?.Replace(" ", "", StringComparison.Ordinal);

    /// <summary>Escapes the five characters that have a meaning in markup.</summary>
    public static string? Escape(this string? value) => value?
        .Replace("&", "&amp;", StringComparison.Ordinal) // first, or the other replacements would be escaped again
        .Replace("<", "&lt;", StringComparison.Ordinal)
        .Replace(">", "&gt;", StringComparison.Ordinal)
        .Replace("\"", "&quot;", StringComparison.Ordinal)
        .Replace("'", "&apos;", StringComparison.Ordinal);

    [GeneratedRegex("((?<=[A-Z])([A-Z])(?=[a-z]))|((?<=[a-z]+)([A-Z]))")]
    private static partial Regex WordStart();
}
