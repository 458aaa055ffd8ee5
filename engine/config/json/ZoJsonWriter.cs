/*
 * Turns a tree of nodes into JSON text by recursion. Write starts Append at depth 0, and Append
 * calls itself one level deeper for the members of objects and arrays, adding to one shared
 * StringBuilder. Separate and Close place the commas and line breaks around members; AppendNumber
 * and AppendString write the scalars. A null node, or one of a kind the switch doesn't list,
 * becomes null.
 */
using System.Globalization;
using System.Text;

namespace Zorlane.Engine.Config;

/// <summary>Writes nodes as JSON text. Reading the text back gives the same nodes, whatever the player's language.</summary>
internal static class ZoJsonWriter
{
    /// <summary>
    /// 2^53 = 9007199254740992. Up to here a double holds every whole number exactly, and the cast
    /// to long can't overflow.
    /// </summary>
    private const double LargestExactInteger = 1L << 53;

    public static string Write(ZoJsonNode node, int indent)
    {
        var text = new StringBuilder();
        Append(text, node, Math.Max(indent, 0), 0);
        return text.ToString();
    }

    private static void Append(StringBuilder text, ZoJsonNode node, int indent, int depth)
    {
        switch (node)
        {
            case ZoJsonObject members:
                text.Append('{');
                bool first = true;
                foreach (var (name, member) in members)
                {
                    Separate(text, indent, depth + 1, ref first);
                    AppendString(text, name);
                    text.Append(indent > 0 ? ": " : ":");
                    Append(text, member, indent, depth + 1);
                }
                Close(text, indent, depth, first, '}');
                break;
            case ZoJsonArray elements:
                text.Append('[');
                // Both cases share the scope of the switch block, so the variable declared above
                // is visible here but still unassigned.
                first = true;
                foreach (var element in elements)
                {
                    Separate(text, indent, depth + 1, ref first);
                    Append(text, element, indent, depth + 1);
                }
                Close(text, indent, depth, first, ']');
                break;
            case ZoJsonString value:
                AppendString(text, value.Value);
                break;
            case ZoJsonNumber value:
                AppendNumber(text, value.Value);
                break;
            case ZoJsonBool value:
                text.Append(value.Value ? "true" : "false");
                break;
            default:
                text.Append("null");
                break;
        }
    }

    private static void Separate(StringBuilder text, int indent, int depth, ref bool first)
    {
        if (!first)
            text.Append(',');
        first = false;
        BreakLine(text, indent, depth);
    }

    private static void Close(StringBuilder text, int indent, int depth, bool empty, char end)
    {
        // An empty container closes on the same line, as {} or []. Otherwise the bracket returns
        // to the container's own depth: at indent 2 and depth 1, two spaces.
        if (!empty)
            BreakLine(text, indent, depth);
        text.Append(end);
    }

    private static void BreakLine(StringBuilder text, int indent, int depth)
    {
        if (indent > 0)
            text.Append('\n').Append(' ', indent * depth);
    }

    /// <summary>
    /// Whole numbers go through long to avoid an exponent: 1e15 gives 1000000000000000. Others,
    /// such as 0.5, use the round-trip format.
    /// </summary>
    private static void AppendNumber(StringBuilder text, double value)
    {
        // NaN must be tested first: the conditions below are false for it, so it would end up as
        // the text NaN, which isn't JSON.
        if (double.IsNaN(value))
            text.Append("null");
        else if (double.IsInfinity(value))
            text.Append(value > 0 ? "1e999" : "-1e999"); // JSON has no infinity, but this is read back as one.
        else if (value == Math.Truncate(value) && Math.Abs(value) <= LargestExactInteger)
            text.Append(((long)value).ToString(CultureInfo.InvariantCulture));
        else
            text.Append(value.ToString("R", CultureInfo.InvariantCulture));
    }

    private static void AppendString(StringBuilder text, string value)
    {
        text.Append('"');
        foreach (char c in value)
        {
            switch (c)
            {
                case '"': text.Append("\\\""); break;
                case '\\': text.Append("\\\\"); break;
                case '\n': text.Append("\\n"); break;
                case '\r': text.Append("\\r"); break;
                case '\t': text.Append("\\t"); break;
                case < ' ': text.Append("\\u").Append(((int)c).ToString("x4", CultureInfo.InvariantCulture)); break;
                default: text.Append(c); break;
            }
        }
        text.Append('"');
    }
}
