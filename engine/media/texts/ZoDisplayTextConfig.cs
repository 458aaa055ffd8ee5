/*
 * Represents the text file of one language, named after its language id, and searches its entries.
 * The static loaders create an instance for an id or a language and fill it with LoadCombined
 * before returning it, whereas InstanceForLanguageId returns it without loading.
 */
using System.Globalization;
using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Media;

/// <summary>All texts of one language, by key.</summary>
public sealed class ZoDisplayTextConfig : ZoClientConfigFile
{
    public const string SaveFileName = "DisplayText";
    public const string BuildArtifactsFolder = "BuildArtifacts/Text";

    public readonly ZoEditableDictionary<ZoDisplayTextString> Text = new(ZoValidityChecks.Optional);

    public ZoDisplayTextConfig(string fileName, string folder) : base(fileName, folder) =>
        BuildArtifactsPath = new ZoHostFilePath(ZoHostFolderTypes.StreamingAssets, BuildArtifactsFolder, fileName, FileExtension);

    /// <summary>
    /// The id "de" gives the name "DisplayText_de".
    /// </summary>
    public static string CreateConfigFileName(string languageId) => SaveFileName + "_" + languageId;

    public static ZoDisplayTextConfig InstanceForLanguageId(string languageId) => new(CreateConfigFileName(languageId), ClientConfigFolderName);

    public static ZoDisplayTextConfig LoadForLanguageId(string languageId, ZoValidationMode validationMode, object? filter = null)
    {
        var texts = InstanceForLanguageId(languageId);
        texts.LoadCombined(validationMode, verbose: false);
        return texts;
    }

    public static ZoDisplayTextConfig LoadForLanguage(ZoLanguageInfo language, ZoValidationMode validationMode, object? filter = null) =>
        LoadForLanguageId(language.LanguageId.ValueNotNull, validationMode, filter);

    /// <summary>All keys and texts that contain the searched text.</summary>
    public KeyValuePair<string, string>[] FindMatchingText(string? searchString, bool caseSensitive, string? languageCode)
    {
        // Every text contains the empty string, so an empty search would otherwise return the
        // whole file.
        if (string.IsNullOrEmpty(searchString))
            return [];

        // The language matters only when case is ignored: Turkish, for example, lowers "I" to a
        // dotless letter. Without a code, the invariant rules apply.
        var culture = languageCode is null ? CultureInfo.InvariantCulture : CultureInfo.GetCultureInfo(languageCode);
        string Conform(string text) => caseSensitive ? text : text.ToLower(culture);
        // The searched text must be lowered by the same rules as the entries, because the
        // comparison that follows is ordinal. Entries without a value are skipped, and keys are
        // returned but not searched.
        searchString = Conform(searchString);
        return
        [
            .. from entry in Text
               where entry.Value.Value is { } text && Conform(text).Contains(searchString, StringComparison.Ordinal)
               select KeyValuePair.Create(entry.Key, entry.Value.ValueNotNull),
        ];
    }
}
