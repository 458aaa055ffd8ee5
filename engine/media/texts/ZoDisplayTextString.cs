/*
 * Keeps a text with real line breaks and tabs in memory and converts it at the border to JSON:
 * ToNode writes the escaped form, and FromNode turns it back.
 */
using Zorlane.Engine.Config;

namespace Zorlane.Engine.Media;

/// <summary>
/// A translated text in a text file. Line breaks and tabs are written there as <c>\n</c> and <c>\t</c>, so that translators can
/// see them.
/// </summary>
public sealed class ZoDisplayTextString : ZoReadOnlyString
{
    private const string ZeroWidthSpace = "\u200B";

    public ZoDisplayTextString(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoDisplayTextString(string? defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoDisplayTextString(ZoValidator? validator) : base(validator)
    {
    }

    public ZoDisplayTextString(string? defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public string EscapedValue => Escape(Value);

    public void SetText(string? text, bool isEscaped) => ((ZoString)this).Value = isEscaped ? text : Escape(text);

    /// <summary>
    /// Windows line ends are replaced before single carriage returns, otherwise each would become
    /// two breaks. Thus "a", CR, LF, "b" is written as a\nb and read back with a plain line feed.
    /// Zero-width spaces are dropped for good, and null becomes the visible "[null]".
    /// </summary>
    public static string Escape(string? text) => text is null
        ? "[null]"
        : text.Replace("\r\n", "\n", StringComparison.Ordinal)
            .Replace('\r', '\n')
            .Replace("\n", "\\n", StringComparison.Ordinal)
            .Replace("\t", "\\t", StringComparison.Ordinal)
            .Replace(ZeroWidthSpace, "", StringComparison.Ordinal);

    public static string Unescape(string text) =>
        text.Replace("\\n", "\n", StringComparison.Ordinal).Replace("\\t", "\t", StringComparison.Ordinal);

    protected override ZoJsonNode ToNode() => new ZoJsonString(EscapedValue);
    protected override string FromNode(ZoJsonNode? node) => Unescape(CastJsonNode<ZoJsonString>(node).Value);
}
