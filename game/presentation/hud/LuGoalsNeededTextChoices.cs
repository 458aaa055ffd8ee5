using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The texts for the remaining part of a goal.</summary>
public sealed class LuGoalsNeededTextChoices : ZoTextChoices
{
    [FromTemplate] private ZoDisplayText _manyGoalsNeededText = null!;
    [FromTemplate] private ZoDisplayText _someGoalsNeededText = null!;
    [FromTemplate] private ZoDisplayText _fewGoalsNeededText = null!;

    public string? ManyGoalsNeededText => _manyGoalsNeededText.LocalizedText;
    public string? SomeGoalsNeededText => _someGoalsNeededText.LocalizedText;
    public string? FewGoalsNeededText => _fewGoalsNeededText.LocalizedText;

    public override List<IZoDisplayTextInfo?> GetDisplayTextInfo() =>
    [
        CreateDisplayTextInfo(_manyGoalsNeededText, "ManyGoalsNeeded"),
        CreateDisplayTextInfo(_someGoalsNeededText, "SomeGoalsNeeded"),
        CreateDisplayTextInfo(_fewGoalsNeededText, "FewGoalsNeeded"),
    ];
}
