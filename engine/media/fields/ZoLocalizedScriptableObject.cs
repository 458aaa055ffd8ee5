using Zorlane.Engine.Config;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>The base of data assets with texts.</summary>
public abstract class ZoLocalizedScriptableObject : Asset, IZoLocalizationContainer
{
    [FromTemplate] private ZoLocalizationFlags _localizationFlags = ZoLocalizationFlags.IgnoreNotUserFacing;

    public ZoLocalizationFlags LocalizationFlags => _localizationFlags;

    public abstract List<IZoDisplayTextInfo?> GetDisplayTextInfo();

    protected IZoDisplayTextInfo? CreateDisplayTextInfo(IZoDisplayText displayText, IZoTextKeySuggestion keySuggestion) =>
        IZoDisplayTextInfo.Create(displayText, keySuggestion, this);

    /// <summary>Copies the plain text of an asset that was made before assets had display texts.</summary>
    protected internal static void UpgradeLegacyText(IZoDisplayText displayText, string? legacyText)
    {
        if (string.IsNullOrEmpty(displayText.EnglishText) && !string.IsNullOrEmpty(legacyText))
            displayText.EnglishText = legacyText;
    }
}
