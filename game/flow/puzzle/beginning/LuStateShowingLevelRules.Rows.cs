using System.Globalization;
using System.Linq;
using System.Numerics;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Flow;

/// <summary>Fills the rows: first the obstacles of the level, last its goal.</summary>
public sealed partial class LuStateShowingLevelRules
{
    /// <summary>
    /// The indices of the rules for gems that are on the board or may still arrive, or of the first rule if there are none.
    /// </summary>
    private List<int> FindRules()
    {
        var rules = new List<int>();
        for (int i = 0; i < _rulesDialog.RuleFilters.Count; i++)
        {
            if (IsUsed(LuGemFilter.RequireTag(_rulesDialog.RuleFilters[i])))
                rules.Add(i);
        }
        if (rules.Count == 0)
            rules.Add(0);

        int layouts = _rulesDialog.RuleLayouts.Count;
        if (rules.Count > layouts)
        {
            ZoDebug.WarnProd($"Warning: LuStateShowingLevelRules found a level with {rules.Count} rules when we can only display {layouts}");
            rules.RemoveRange(layouts, rules.Count - layouts);
        }
        return rules;
    }

    private bool IsUsed(LuGemFilter filter)
    {
        if (Logic.Board.CountGemGroups(filter, onlyGemLevel: false) > 0)
            return true;
        for (int i = 0; i < Logic.LevelDefinition.GetNamedMixCount(); i++)
        {
            var mix = Logic.LevelDefinition.GetNamedMix(i);
            for (int k = 0; k < mix.GetElementCount(); k++)
            {
                if (filter.Matches(mix.GetGemForElement(k)))
                    return true;
            }
        }
        return false;
    }

    private void ShowRules(List<int> rules)
    {
        for (int i = 0; i < _rulesDialog.RuleLayouts.Count; i++)
            _rulesDialog.RuleLayouts[i].Active = i == rules.Count - 1;
        _rulesDialog.LevelNameLabels[rules.Count - 1].Text = Logic.CurrentSpot?.GetConfigLevel()?.LevelName.LocalizedText ?? "";
        var rows = rules.Count switch
        {
            2 => _rulesDialog.TwoObstacleRules,
            3 => _rulesDialog.ThreeObstacleRules,
            _ => _rulesDialog.OneObstacleRules,
        };
        for (int i = 0; i < rules.Count; i++)
            ShowObstacle(rows[i], rules[i]);
        ShowGoal(rows[^1]);
    }

    private void ShowObstacle(LuLevelRulesItem row, int rule)
    {
        ShowPictures(row.MechanicViewRoot, [_rulesDialog.GemPrefabs[rule]]);
        var piece = LuDefinitionTableGems.Instance.MakeGem(_rulesDialog.ScorePrototypes[rule]);
        bool isContainer = piece.HasTag(Tag.Container);
        Show(row.QuantityNeeded, null);
        Show(row.MatchRules, _rulesDialog.TextChoices.GetMatchRuleText(rule).FormatSafe(Write(Logic.MinMatchSize)));
        Show(row.BonusRules, null);
        Show(row.ContainerValue, isContainer ? Write(piece.MatchValue) : null);
        Show(row.ObstacleValue, isContainer ? null : Write(piece.MatchValue));
        Show(row.GoalBonusValue, null);
    }

    private void ShowGoal(LuLevelRulesItem row)
    {
        var goal = Logic.LevelDefinition.GetNamedEvent(Logic.GoalEventName);
        row.Object.Active = goal is not null;
        if (goal is null)
            return;

        // All conditions of one kind, such as gems of several colours, are shown as one task.
        var tasks = Enumerable.Range(0, goal.GetNumberOfConditions()).Select(goal.GetCondition).GroupBy(condition => FindRule(condition.GetGemForCondition())).ToList();
        int bonus = LuSkillzMatchDelegate.Instance.GetNumber("WinBonus", LuGameConfig.Instance.ScoringTable.VictoryBonus);
        ShowTask(row.MechanicViewRoot, row.QuantityNeeded, tasks[0]);
        Show(row.MatchRules, null);
        Show(row.BonusRules, _rulesDialog.TextChoices.GetBonusRuleText(tasks[0].Key));
        Show(row.ContainerValue, null);
        Show(row.ObstacleValue, null);
        Show(row.GoalBonusValue, Write(bonus * Logic.Board.GetComplexityMultiplier()));

        int others = Math.Min(tasks.Count - 1, row.OtherQuantities.Length);
        row.BonusRules.Align = new Vector2(0f, others > 0 ? 1f : 0.5f); // above the other tasks
        for (int i = 0; i < row.OtherQuantities.Length; i++)
        {
            if (i < others)
                ShowTask(row.OtherQuantities[i].Transform.Children[0], row.OtherQuantities[i], tasks[i + 1]);
            else
                Show(row.OtherQuantities[i], null);
        }
    }

    private void ShowTask(Transform pictures, RichLabel quantity, IGrouping<int, LuEventCondition> conditions)
    {
        int rule = conditions.Key;
        var colors = rule > 0 ? [] : conditions.Select(condition => _rulesDialog.GoalColors.FindIndex(tag => LuGemFilter.RequireTag(tag).Matches(condition.GetGemForCondition()))).ToList();
        if (colors.Count == 0 || colors.Contains(-1))
            ShowPictures(pictures, [_rulesDialog.GemPrefabs[rule]]);
        else
            ShowPictures(pictures, colors.ConvertAll(color => _rulesDialog.GoalColorPrefabs[color]));
        Show(quantity, Write(conditions.Sum(static condition => (int)condition.GetRequiredProgress() - (int)condition.GetProgress())));
    }

    private int FindRule(LuGemGroup? gem) => Math.Max(_rulesDialog.RuleFilters.FindIndex(tag => LuGemFilter.RequireTag(tag).Matches(gem)), 0);

    /// <summary>Several pictures stand around the middle and share the room of one.</summary>
    private void ShowPictures(Transform parent, List<SceneObject> pictures)
    {
        const float firstAngle = 2.4f, radius = 0.24f, size = 0.68f;
        parent.DestroyChildren();
        for (int i = 0; i < pictures.Count; i++)
        {
            var place = Host.Scenes.Copy(pictures[i], parent).Transform;
            if (pictures.Count == 1)
                return;
            var (sin, cos) = MathF.SinCos(firstAngle + i * MathF.Tau / pictures.Count);
            place.LocalPosition += radius * new Vector3(cos, sin, 0f);
            place.LocalScale *= size;
        }
    }

    /// <summary>A label without a text is hidden.</summary>
    private static void Show(RichLabel label, string? text)
    {
        label.Object.Active = text is not null;
        label.Text = text ?? "";
    }

    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);
}
