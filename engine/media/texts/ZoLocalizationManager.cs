/*
 * Matches the device's language to a configured one and answers text lookups from lazily loaded
 * files. UpdateCurrentLanguage sets the language and drops the cached texts; the next lookup calls
 * EnsureTextIsLoaded, which loads the default language, the current one and a map from English
 * text to key. Lookups by key try the current language first and English only on request. The
 * class also formats numbers and currency for the current language and stores a validated cheat
 * language index.
 */
using System.Globalization;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Chooses the language from the settings of the player's device, loads its texts on first use and finds them by key.
/// </summary>
public sealed class ZoLocalizationManager
{
    public const string CheatLanguageIndexKey = "Localization.cheatLanguageIndex";
    public const int CheatLanguageDisabled = -1;

    private static readonly ZoOnePerHost<ZoLocalizationManager> _one = new(() => new ZoLocalizationManager());

    /// <summary>Languages without a separator in numbers of up to four digits.</summary>
    private static readonly string[] _ungroupedShortNumbers = ["de", "it", "nl", "ru", "zh"];

    /// <summary>
    /// Holds the texts of the first configured language, which serves as the English source. This
    /// field and the next two are filled and cleared together.
    /// </summary>
    private ZoDisplayTextConfig? _enUsText;
    private ZoDisplayTextConfig? _currentLanguageText;
    private Dictionary<string, string>? _englishToKeyReverseLookup;

    /// <summary>
    /// Sets CurrentLanguageInfo before anyone can read it, which is why its null initial value does
    /// no harm.
    /// </summary>
    private ZoLocalizationManager() => UpdateCurrentLanguage();

    public static ZoLocalizationManager Instance => _one.Instance;

    public ZoLanguageInfo CurrentLanguageInfo { get; set; } = null!;
    public ZoLanguageInfo DefaultLanguageInfo => Languages[0];
    public bool IsDefaultLanguage => DefaultLanguageInfo == CurrentLanguageInfo;

    private static ZoList<ZoLanguageInfo> Languages => ZoLocalizationConfig.Instance.Languages;

    public void UpdateCurrentLanguage()
    {
        var language = GetInfoForSystemLanguage(GameHost.Current.Facts.Language);
        if (language != CurrentLanguageInfo)
            ZoDebug.LogProd("Set language: " + language);
        CurrentLanguageInfo = language;
        // The cached texts belong to the previous language, so they must go whenever the language
        // is set.
        ResetCachedText();
    }

    public ZoLanguageInfo GetInfoForSystemLanguage(SystemLanguage language)
    {
        // The first match wins if several entries name the same system language.
        foreach (var info in Languages)
        {
            if (info.Language.Value == language)
                return info;
        }
        ZoDebug.LogProd("Did not find system language match: " + language);
        return DefaultLanguageInfo;
    }

    public bool IsSupportedLanguageId(string? languageId) => ZoLocalizationConfig.Instance.ContainsLanguageId(languageId);

    /// <summary>Unloads the texts, so that the next lookup reads their files again.</summary>
    public void ResetCachedText()
    {
        _enUsText = _currentLanguageText = null;
        _englishToKeyReverseLookup = null;
    }

    public string? LocalizedTextForKey(string? textKey, string? defaultText, bool fallbackToEnglish)
    {
        if (textKey is null)
            return defaultText;
        EnsureTextIsLoaded();
        // Only null counts as missing, so an empty translation is returned as it is. In the
        // default language the English step is left out, because both fields refer to the same
        // texts.
        return Find(_currentLanguageText, textKey)
            ?? (fallbackToEnglish && !IsDefaultLanguage ? Find(_enUsText, textKey) : null)
            ?? defaultText;
    }

    public string? EnglishTextForKey(string? textKey, string? defaultText = null)
    {
        if (textKey is null)
            return defaultText;
        EnsureTextIsLoaded();
        return Find(_enUsText, textKey) ?? defaultText;
    }

    public string? KeyForEnglishText(string? englishText)
    {
        if (string.IsNullOrEmpty(englishText))
            return null;
        EnsureTextIsLoaded();
        return _englishToKeyReverseLookup!.GetValueOrDefault(englishText);
    }

    /// <summary>
    /// Looks up the key of the English text and then its translation. If either is missing, the
    /// given text itself is the fallback, not an entry of the English file.
    /// </summary>
    public string? GetLocalizedTextMatchingEnglishText(string? englishText, bool fallbackToEnglish) =>
        LocalizedTextForKey(KeyForEnglishText(englishText), null, fallbackToEnglish: false) ?? (fallbackToEnglish ? englishText : null);

    public KeyValuePair<string, string>[] FindMatchingEnglishText(string? searchString, bool caseSensitive)
    {
        EnsureTextIsLoaded();
        return _enUsText!.FindMatchingText(searchString, caseSensitive, "en-US");
    }

    public string FormatInt(int number)
    {
        string? code = CurrentLanguageInfo.LangaugeCode.Value;
        // With "de", 1234 stays "1234" while 12345 is grouped. Languages outside the list group
        // 1234 by their own culture.
        if (number <= 9999 && Array.IndexOf(_ungroupedShortNumbers, code) >= 0)
            return number.ToString(CultureInfo.InvariantCulture);

        // German texts group digits with spaces, because dots could be taken for decimal points. .NET's German culture uses dots.
        return number.ToString("N0", code == "de" ? CultureInfo.GetCultureInfo("ru-RU") : CurrentLanguageInfo.Culture);
    }

    /// <summary>
    /// A negative precision leaves the number of decimals to the culture; 0 gives none.
    /// </summary>
    public string FormatCurrency(decimal number, int precision) =>
        number.ToString(precision < 0 ? "C" : "C" + precision.ToString(CultureInfo.InvariantCulture), CurrentLanguageInfo.Culture);

    public void SetCheatLanguageIndex(int index)
    {
        var preferences = GameHost.Current.Preferences;
        preferences.Set(CheatLanguageIndexKey, ValidateCheatLanguageIndex(index));
        preferences.Save();
        UpdateCurrentLanguage();
    }

    public int GetCheatLanguageIndex(bool defaultLanguageIfDisabled)
    {
        // Checked again on reading, because the stored index may exceed a language list that has
        // since become shorter.
        int index = ValidateCheatLanguageIndex(GameHost.Current.Preferences.Get(CheatLanguageIndexKey, CheatLanguageDisabled));
        return index == CheatLanguageDisabled && defaultLanguageIfDisabled ? 0 : index;
    }

    public int ValidateCheatLanguageIndex(int index) => index >= 0 && index < Languages.Count ? index : CheatLanguageDisabled;

    public bool IsCheatLanguageEnabled() => false;

    private void EnsureTextIsLoaded()
    {
        // The map marks the texts as loaded. It is assigned only after both loads, so if one
        // throws, the next lookup tries again.
        if (_englishToKeyReverseLookup is not null)
            return;

        _enUsText = ZoDisplayTextConfig.LoadForLanguage(DefaultLanguageInfo, ZoValidationMode.ThrowErrors);
        _currentLanguageText = IsDefaultLanguage ? _enUsText : ZoDisplayTextConfig.LoadForLanguage(CurrentLanguageInfo, ZoValidationMode.ThrowErrors);
        _englishToKeyReverseLookup = new Dictionary<string, string>(StringComparer.Ordinal);
        // In the default language a player already sees the English text, so the map stays empty
        // and KeyForEnglishText returns null. The editor still gets the keys.
        if (IsDefaultLanguage && !ZoApplication.IsEditor)
            return;
        foreach (var (key, text) in _enUsText.Text)
        {
            // If two keys have the same English text, the one enumerated last wins.
            if (text.Value is { } english)
                _englishToKeyReverseLookup[english] = key;
        }
    }

    private static string? Find(ZoDisplayTextConfig? texts, string key) => texts?.Text.GetValue(key, null)?.Value;
}
