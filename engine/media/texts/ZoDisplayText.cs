/*
 * Holds an English text with two optional keys, and resolves any IZoDisplayText through the
 * localization manager. The instance members pass themselves to the static methods, so other
 * implementations of the interface can share the same lookup order: field key, then text key, then
 * the English text itself. Further helpers generate and classify keys and compare two texts for
 * edits.
 */
using System.Globalization;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A text in a component of a scene, and the rules by which all display texts find their translation.</summary>
public sealed class ZoDisplayText : IZoDisplayText
{
    public const string KeySep = ".";
    public const string EnglishTextFieldName = nameof(_englishText);
    public const string TextKeyFieldName = nameof(_textKey);
    public const string FieldKeyFieldName = nameof(_fieldKey);
    public const string TempConfigKeyPrefix = "auto-";
    public const string ResetDisplayTextSymbol = "x";

    private const string FieldKeyPrefix = "tf-";
    private const int KeyDigits = 16;

    [FromTemplate(Alone = true)] private string? _englishText;
    [FromTemplate] private string? _textKey;
    [FromTemplate] private string? _fieldKey;

    public ZoDisplayText()
    {
    }

    public ZoDisplayText(IZoDisplayText dna) => Set(dna);

    public string? EnglishText
    {
        get => _englishText;
        set => _englishText = value;
    }

    public string? TextKey
    {
        get => _textKey;
        set => _textKey = value;
    }

    public string? FieldKey => _fieldKey;
    public string? LocalizedText => GetLocalizedText(this, fallbackToEnglish: true);

    public string? GetLocalizedText(bool fallbackToEnglish) => GetLocalizedText(this, fallbackToEnglish);
    public string? GetEnglishPreviewText() => GetEnglishPreviewText(this);
    public string? GetKeyUsedInConfig() => GetKeyUsedInConfig(this);
    public bool HasTextKey() => !string.IsNullOrEmpty(_textKey);

    public void Set(IZoDisplayText dna) => (_englishText, _textKey, _fieldKey) = (dna.EnglishText, dna.TextKey, dna.FieldKey);

    public void ApplyModifiedProperties(object? parentFile)
    {
    }

    /// <summary>
    /// Clears the text and shared key but creates a new field key, so translations stored under the
    /// old field key are no longer found.
    /// </summary>
    public void Reset() => (_englishText, _textKey, _fieldKey) = (null, null, GenerateFieldKey());

    /// <summary>
    /// The text in the player's language, found by its own key, its shared key or its English text. If there is no translation,
    /// the English text.
    /// </summary>
    public static string? GetLocalizedText(IZoDisplayText dt, bool fallbackToEnglish)
    {
        var texts = ZoLocalizationManager.Instance;
        // A null key yields null and passes on to the next step. With the fallback on, each key
        // also tries English before the next key is tried, so English under the field key wins
        // over a translation under the text key. The final step then guarantees a result that is
        // not null, if need be an empty string.
        return texts.LocalizedTextForKey(dt.FieldKey, null, fallbackToEnglish)
            ?? texts.LocalizedTextForKey(dt.TextKey, null, fallbackToEnglish)
            ?? texts.GetLocalizedTextMatchingEnglishText(dt.EnglishText, fallbackToEnglish)
            ?? (fallbackToEnglish ? dt.EnglishText ?? "" : null);
    }

    public static string? GetEnglishPreviewText(IZoDisplayText dt)
    {
        // Without a shared key, the component's own text is shown and no text files are loaded,
        // even if the field key has an entry.
        if (!dt.HasTextKey())
            return dt.EnglishText;
        var texts = ZoLocalizationManager.Instance;
        return texts.EnglishTextForKey(dt.FieldKey, null) ?? texts.EnglishTextForKey(dt.TextKey) ?? dt.EnglishText;
    }

    /// <summary>The key by which the current language finds the text, or null.</summary>
    public static string? GetKeyUsedInConfig(IZoDisplayText dt)
    {
        var texts = ZoLocalizationManager.Instance;
        // The fallback is off here, since an English hit would not show that the current language
        // has this key.
        if (texts.LocalizedTextForKey(dt.FieldKey, null, fallbackToEnglish: false) is not null)
            return dt.FieldKey;
        return texts.LocalizedTextForKey(dt.TextKey, null, fallbackToEnglish: false) is not null
            ? dt.TextKey
            : texts.KeyForEnglishText(dt.EnglishText);
    }

    /// <summary>
    /// Keeps the first 16 of the GUID's 32 hexadecimal digits, so a field key has 19 characters
    /// with its prefix "tf-".
    /// </summary>
    public static string GenerateKey(string prefix) => prefix + Guid.NewGuid().ToString("N")[..KeyDigits];
    public static string GenerateFieldKey() => GenerateKey(FieldKeyPrefix);
    public static string GenerateConfigKey() => GenerateKey(TempConfigKeyPrefix);
    public static string? ConformKeyName(string? key) => key?.Replace(" ", KeySep, StringComparison.Ordinal);
    /// <summary>
    /// Counts a missing key, a whole number such as "12" or a key starting with "auto-" as
    /// temporary; a generated "tf-" key is not.
    /// </summary>
    public static bool IsTempKey(string? key) => string.IsNullOrEmpty(key) || IsInt(key) || key.StartsWith(TempConfigKeyPrefix, StringComparison.Ordinal);
    public static bool IsInt(string? s) => int.TryParse(s, NumberStyles.Integer, CultureInfo.InvariantCulture, out _);

    public static bool HasEdits(IZoDisplayText? a, IZoDisplayText? b)
    {
        // At least one side is null here, so the comparison is true only if the other is not.
        if (a is null || b is null)
            return a != b;
        return Differ(a.EnglishText, b.EnglishText) || Differ(a.TextKey, b.TextKey) || Differ(a.FieldKey, b.FieldKey);
    }

    public static void EditorOnly_ShowDisplayTextResetDialog(IZoDisplayText displayText, object? parentFile)
    {
    }

    /// <summary>
    /// Treats null and empty as equal, so a field that merely changes between them is no edit.
    /// </summary>
    private static bool Differ(string? a, string? b) => (a ?? "") != (b ?? "");
}
