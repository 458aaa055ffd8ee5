/*
 * Stores the localization flags and creates text infos for components with texts, while derived
 * classes supply the list itself.
 */
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>The base of components that only contain texts for code to choose from.</summary>
public abstract class ZoTextChoices : ZoEngineBehaviour, IZoLocalizedEngineBehaviour
{
    [FromTemplate] private ZoLocalizationFlags _localizationFlags;

    public virtual ZoLocalizationFlags LocalizationFlags => _localizationFlags;

    public virtual void SetLocalizationFlags(ZoLocalizationFlags flags) => _localizationFlags = flags;

    public abstract List<IZoDisplayTextInfo?> GetDisplayTextInfo();

    /// <summary>
    /// Passes this component along as the owner of the text. The result is null where the editor's
    /// type isn't found.
    /// </summary>
    protected IZoDisplayTextInfo? CreateDisplayTextInfo(IZoDisplayText? displayText, IZoTextKeySuggestion keySuggestion) =>
        IZoDisplayTextInfo.Create(displayText, keySuggestion, this);

    /// <summary>
    /// Sets no prefix and no index, so the suggestion consists of the conformed item key alone and
    /// doesn't count as a full key.
    /// </summary>
    protected IZoDisplayTextInfo? CreateDisplayTextInfo(IZoDisplayText? displayText, string itemKey) =>
        CreateDisplayTextInfo(displayText, new ZoTextKeySuggestion { ItemKey = itemKey });
}
