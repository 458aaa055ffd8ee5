/*
 * Gathers facts from the runtime as each record is built and keeps them unchanged afterwards.
 * Product names and install data start empty, since only an initialiser supplies them. HostDevices
 * builds a default record, which the game reads through GameHost.Facts.
 */
using System.Globalization;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Zorlane.Host;

/// <summary>Facts about the program, its build and the machine.</summary>
public sealed record Facts
{
    public string Product { get; init; } = "";
    public string Company { get; init; } = "";
    public string Identifier { get; init; } = "";
    public string Platform { get; init; } = RuntimeInformation.RuntimeIdentifier;

    /// <summary>Different for each build.</summary>
    public string BuildId { get; init; } = (Assembly.GetEntryAssembly() ?? typeof(Facts).Assembly).ManifestModule.ModuleVersionId.ToString("N");

    public string HostVersion { get; init; } = typeof(Facts).Assembly.GetName().Version?.ToString(3) ?? "";
    public string Installer { get; init; } = "";
    public string InstallMode { get; init; } = "";
    public IReadOnlyList<string> BuildTags { get; init; } = [];
    public bool IsDevelopmentBuild { get; init; }
    public SystemLanguage Language { get; init; } = FindLanguage(CultureInfo.CurrentUICulture);
    /// <summary>
    /// Decimal megabytes: 16,000,000,000 bytes give 16000.
    /// </summary>
    public int MemoryMegabytes { get; init; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 1_000_000);

    internal static SystemLanguage FindLanguage(CultureInfo culture)
    {
        // Climbs to the language without script or region, whose English name can match an enum
        // member: "de-AT" becomes "de", then "German". The check for "zh-Hant" must come before
        // the step up, because its parent "zh" counts as simplified.
        while (culture.Parent is { Name.Length: > 0 } parent)
        {
            if (culture.Name is "zh-Hant")
                return SystemLanguage.ChineseTraditional;
            culture = parent;
        }
        return culture.TwoLetterISOLanguageName switch
        {
            "zh" => SystemLanguage.ChineseSimplified,
            "nb" or "nn" or "no" => SystemLanguage.Norwegian,
            _ => Enum.TryParse(culture.EnglishName, out SystemLanguage language) ? language : SystemLanguage.Unknown,
        };
    }
}
