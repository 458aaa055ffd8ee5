/*
 * Joins type prefix, parent prefix, own prefix, index and item key, in this order, into a dotted
 * key. Setters store the raw text and getters conform it, so each prefix that GetSuggestion reads
 * is either empty or ends in a dot.
 */
using System.Globalization;

namespace Zorlane.Engine.Media;

/// <summary>Builds a key from the position of a text: "Dialog.Rules.[3].Line".</summary>
public sealed class ZoTextKeySuggestion : IZoTextKeySuggestion
{
    private const int NotIndexed = ZoLocalizedSerializableObject.NotIndexed;

    private string? _typePrefix;
    private string? _prefix;
    private string? _itemKey;
    private string? _parentPrefix;

    public string TypePrefix
    {
        get => ConformPrefix(_typePrefix);
        set => _typePrefix = value;
    }

    public string Prefix
    {
        get => ConformPrefix(_prefix);
        set => _prefix = value;
    }

    public string ParentPrefix
    {
        get => ConformPrefix(_parentPrefix);
        set => _parentPrefix = value;
    }

    public string? ItemKey
    {
        get => ZoDisplayText.ConformKeyName(_itemKey);
        set => _itemKey = value;
    }

    public bool IncludeParentPrefix { get; set; } = true;

    /// <summary>Whether the prefixes are the whole key.</summary>
    public bool UseParentPrefixAsKey { get; set; }

    public int Index { get; set; } = NotIndexed;

    public static string ConformPrefix(string? prefix)
    {
        if (string.IsNullOrEmpty(prefix))
            return "";
        // Not null here, because the empty case has already returned.
        string key = ZoDisplayText.ConformKeyName(prefix)!;
        return key.EndsWith('.') ? key : key + ".";
    }

    public string GetIndexPrefix() => Index < 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"[{Index}]");

    public string GetSuggestion()
    {
        string parents = TypePrefix + (IncludeParentPrefix ? ParentPrefix : "");
        // Own prefix, index and item key are ignored in this mode.
        if (UseParentPrefixAsKey)
            return WithoutLastDot(parents);

        string key = parents + Prefix;
        // With "Dialog.Rules." so far and index 3, this gives "Dialog.Rules.[3].", ready for the
        // item key.
        if (Index != NotIndexed)
            key = (key.Length == 0 ? "" : WithoutLastDot(key) + ".") + ConformPrefix(GetIndexPrefix());
        return key + ItemKey;
    }

    /// <summary>
    /// Tests the raw fields for null only, so a prefix that was set to an empty string counts as
    /// given.
    /// </summary>
    public bool HasFullKeySuggestion() => UseParentPrefixAsKey || (_prefix is not null && _itemKey is not null);

    /// <summary>
    /// Cuts the last character without looking at it, so a non-empty argument has to end in a dot.
    /// </summary>
    private static string WithoutLastDot(string key) => key.Length == 0 ? "" : key[..^1];
}
