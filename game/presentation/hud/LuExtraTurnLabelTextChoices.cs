using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The texts for one or more extra turns.</summary>
public sealed class LuExtraTurnLabelTextChoices : ZoTextChoices
{
    [FromTemplate] private ZoDisplayText _singularFormat = null!;
    [FromTemplate] private ZoDisplayText _pluralFormat = null!;

    public string? SingularFormat => _singularFormat.LocalizedText;
    public string? PluralFormat => _pluralFormat.LocalizedText;

    public override List<IZoDisplayTextInfo?> GetDisplayTextInfo() =>
    [
        CreateDisplayTextInfo(_singularFormat, "Singular"),
        CreateDisplayTextInfo(_pluralFormat, "Plural"),
    ];
}
