/*
 * Offers its one text to code, localized with English as the fallback, and to the editor's tools
 * as a list of one entry.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Contains one text.</summary>
public sealed class ZoDisplayTextContainer : ZoTextChoices
{
    [FromTemplate] private ZoDisplayText _text = null!;

    public string? Text => ZoDisplayText.GetLocalizedText(_text, fallbackToEnglish: true);

    public override List<IZoDisplayTextInfo?> GetDisplayTextInfo() => [CreateDisplayTextInfo(_text, itemKey: "")];
}
