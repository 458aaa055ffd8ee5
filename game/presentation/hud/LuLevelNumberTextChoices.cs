using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The texts with a level's number, by difficulty.</summary>
public sealed class LuLevelNumberTextChoices : ZoTextChoices
{
    [FromTemplate] private ZoDisplayText _standardLevel = null!;
    [FromTemplate] private ZoDisplayText _hardLevel = null!;

    public string? StandardLevel => _standardLevel.LocalizedText;
    public string? HardLevel => _hardLevel.LocalizedText;

    public override List<IZoDisplayTextInfo?> GetDisplayTextInfo() =>
    [
        CreateDisplayTextInfo(_standardLevel, "Standard"),
        CreateDisplayTextInfo(_hardLevel, "Hard"),
    ];
}
