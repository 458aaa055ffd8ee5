using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>The base of records with texts, which are part of an asset or a component.</summary>
public abstract class ZoLocalizedSerializableObject
{
    public const int NotIndexed = -1;

    public abstract List<IZoDisplayTextInfo?> GetDisplayTextInfo(HostObject parent, int indexInParent);

    protected IZoDisplayTextInfo? CreateDisplayTextInfo(IZoDisplayText displayText, IZoTextKeySuggestion keySuggestion, HostObject parent) =>
        IZoDisplayTextInfo.Create(displayText, keySuggestion, parent, this);

    protected static void UpgradeLegacyText(IZoDisplayText displayText, string? legacyText) =>
        ZoLocalizedScriptableObject.UpgradeLegacyText(displayText, legacyText);
}
