using System.Globalization;
using System.Linq;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// The explanations for each rule of <see cref="LuPuzzleRulesDialog"/>: the effect of its gems and their value as a goal.
/// </summary>
public sealed class LuRulesDialogTextChoices : ZoTextChoices
{
    [FromTemplate] private List<ZoDisplayText> _matchRuleTexts = [];
    [FromTemplate] private List<ZoDisplayText> _bonusRuleTexts = [];

    public string GetMatchRuleText(int ruleIndex) => GetText(_matchRuleTexts, ruleIndex);

    public string GetBonusRuleText(int ruleIndex) => GetText(_bonusRuleTexts, ruleIndex);

    public override List<IZoDisplayTextInfo?> GetDisplayTextInfo() => [.. Describe(_matchRuleTexts, "MatchRule"), .. Describe(_bonusRuleTexts, "BonusRule")];

    private static string GetText(List<ZoDisplayText> texts, int index) => index < texts.Count ? texts[index].LocalizedText ?? "" : "";

    private IEnumerable<IZoDisplayTextInfo?> Describe(List<ZoDisplayText> texts, string key) =>
        texts.Select((text, i) => CreateDisplayTextInfo(text, key + i.ToString(CultureInfo.InvariantCulture)));
}
