/*
 * Gives scene views with texts of their own the localization flags set in their template. A
 * subclass lists its texts in GetDisplayTextInfo, where an entry may be null, and
 * CreateDisplayTextInfo ties an entry to this view.
 */
using Zorlane.Engine.Config;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A scene view that contains texts itself.</summary>
public abstract class ZoLocalizedSceneView : ZoSceneView, IZoLocalizedEngineBehaviour
{
    [FromTemplate] private ZoLocalizationFlags _localizationFlags;

    public virtual ZoLocalizationFlags LocalizationFlags => _localizationFlags;

    public virtual void SetLocalizationFlags(ZoLocalizationFlags flags) => _localizationFlags = flags;

    public abstract List<IZoDisplayTextInfo?> GetDisplayTextInfo();

    protected IZoDisplayTextInfo? CreateDisplayTextInfo(IZoDisplayText displayText, IZoTextKeySuggestion keySuggestion) =>
        IZoDisplayTextInfo.Create(displayText, keySuggestion, this);
}
