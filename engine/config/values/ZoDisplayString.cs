/*
 * Holds a player-facing text as a record of localization flags, English text, text key and field
 * key. Reading it as a string goes through ZoDisplayText, which picks the localized text and falls
 * back to English. DecodeInternal accepts either a plain string or the record, while Encode writes
 * the record. The parts are read-only strings, so changes from outside decoding and defaults pass
 * through Change, which assigns them by their base type.
 */
using Zorlane.Engine.Media;

namespace Zorlane.Engine.Config;

/// <summary>
/// A text shown to the player: the English text, and the keys of its translations. A plain string in a file is only the English
/// text.
/// </summary>
public class ZoDisplayString : ZoDictionary, IZoDisplayText
{
    public readonly ZoStringBackedEnum<ZoLocalizationFlags> LocalizationFlags = new(ZoLocalizationFlags.Localize, ZoEnumType.Sequential);
    /// <summary>
    /// Optional lets a text lack this part, as a plain string in a file leaves both keys unset.
    /// </summary>
    protected readonly ZoReadOnlyString _englishText = new(ZoValidityChecks.Optional);
    protected readonly ZoReadOnlyString _textKey = new(ZoValidityChecks.Optional);
    protected readonly ZoReadOnlyString _fieldKey = new(ZoValidityChecks.Optional);

    // Used by editing tools to suggest a key. The game doesn't read them.
    private object? _keySuggestion;
    private Func<object?>? _keySuggestionDelegate;

    public ZoDisplayString(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoDisplayString(string? defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks) => SetDefaultEnglishText(defaultValue);

    public ZoDisplayString(ZoValidator? validator) : base(validator)
    {
    }

    public ZoDisplayString(string? defaultValue, ZoValidator? validator) : base(validator) => SetDefaultEnglishText(defaultValue);

    public string? EnglishText
    {
        get => _englishText.Value;
        set => Change(_englishText, value);
    }

    public string? TextKey
    {
        get => _textKey.Value;
        set => Change(_textKey, value);
    }

    public string? FieldKey => _fieldKey.Value;
    public string? LocalizedText => ZoDisplayText.GetLocalizedText(this, fallbackToEnglish: true);
    public override string? AsString => LocalizedText;
    /// <summary>
    /// Tests for "" exactly; a missing text (null) doesn't count as empty.
    /// </summary>
    public override bool IsEmpty => LocalizedText is "";

    public static implicit operator string?(ZoDisplayString? text) => text?.LocalizedText;

    /// <summary>
    /// The constructors can call this because field initializers run before the base constructor,
    /// so the part already exists. Since the part is changed directly, the record is then notified,
    /// with definesParent so that it counts as defined too.
    /// </summary>
    public void SetDefaultEnglishText(string? text)
    {
        _englishText.SetDefault(text, applyNow: true);
        OnChildSourceChanged(_englishText, ZoValueSource.CodeDefault, definesParent: true);
    }

    public new ZoDisplayString DisableSync() => (ZoDisplayString)base.DisableSync();

    public string? GetLocalizedText(bool fallbackToEnglish) => ZoDisplayText.GetLocalizedText(this, fallbackToEnglish);
    public string? GetEnglishPreviewText() => ZoDisplayText.GetEnglishPreviewText(this);
    public string? GetKeyUsedInConfig() => ZoDisplayText.GetKeyUsedInConfig(this);
    public bool HasTextKey() => !string.IsNullOrEmpty(TextKey);
    /// <summary>
    /// Unlike AsString, this gives "" rather than null if there is no text.
    /// </summary>
    public override string ToString() => LocalizedText ?? "";
    public override string GetSummaryString() => GetEnglishPreviewText() ?? "";

    /// <summary>
    /// Copies the three strings; LocalizationFlags keeps its current value.
    /// </summary>
    public void Set(IZoDisplayText dna)
    {
        EnglishText = dna.EnglishText;
        TextKey = dna.TextKey;
        Change(_fieldKey, dna.FieldKey);
    }

    /// <summary>
    /// The field key gets a newly generated value instead of its default, and LocalizationFlags
    /// stays as it is.
    /// </summary>
    public void Reset()
    {
        _englishText.SetToDefault(ZoValueSource.UnsavedChanges);
        _textKey.SetToDefault(ZoValueSource.UnsavedChanges);
        Change(_fieldKey, ZoDisplayText.GenerateFieldKey());
    }

    public void ApplyModifiedProperties(object? parentFile)
    {
    }

    public void SetKeySuggestion(object? suggestion) => _keySuggestion = suggestion;
    public void SetKeySuggestionDelegate(Func<object?>? suggest) => _keySuggestionDelegate = suggest;
    public object? EditorOnly_GetSuggestion() => null;

    /// <summary>Always writes the whole record, and creates a key for the text if it has none.</summary>
    public override ZoJsonNode? Encode(ZoValueSource source)
    {
        // Must come before base.Encode, so the new key is part of the output. Encoding can thus
        // change this object; a key that is already set is kept.
        if (_fieldKey.IsNullOrUndefined)
            Change(_fieldKey, ZoDisplayText.GenerateFieldKey());
        return base.Encode(source);
    }

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        // The string "Play" sets the English text to Play and leaves the keys alone. Any other
        // node, null included, is decoded as a record.
        if (node is not ZoJsonString)
        {
            base.DecodeInternal(node, source);
            return;
        }
        _englishText.Decode(node, source);
        OnChildSourceChanged(_englishText, source, definesParent: true);
    }

    /// <summary>Tools use this to change the texts, which are read-only in the game.</summary>
    private static void Change(ZoString part, string? text) => part.Value = text;
}
