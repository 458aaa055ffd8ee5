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
    /// The indices of the rules for pieces that are on the board, may still arrive or are asked for, or of the first rule if there
    /// are none.
    /// </summary>
    private List<int> FindRules()
    {
        var rules = new List<int>();
        for (int i = 0; i < _rulesDialog.RuleFilters.Count; i++)
        {
            if (Matters(LuGemFilter.RequireTag(_rulesDialog.RuleFilters[i])))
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

    private bool Matters(LuGemFilter filter) => Logic.Board.CountGemGroups(filter, onlyGemLevel: false) > 0 || MayArrive(filter) || IsAskedFor(filter);

    private bool MayArrive(LuGemFilter filter)
    {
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

    /// <summary>
    /// Whether the goal still needs such pieces, even if there are none at the moment, such as frogs. Treasures then come out of
    /// other pieces, which have their own rules.
    /// </summary>
    private bool IsAskedFor(LuGemFilter filter)
    {
        var goal = Logic.LevelDefinition.GetNamedEvent(Logic.GoalEventName);
        for (int i = 0; i < goal?.GetNumberOfConditions(); i++)
        {
            var task = goal.GetCondition(i);
            if (task.GetGemForCondition() is { } gem && filter.Matches(gem) && !gem.IsTopmost(Tag.Automatch) && task.GetProgress() < task.GetRequiredProgress())
                return true;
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
        ShowPicture(row.MechanicViewRoot, rule, FindColors(rule));
        var piece = LuDefinitionTableGems.Instance.MakeGem(_rulesDialog.ScorePrototypes[rule]);
        bool isContainer = piece.HasTag(Tag.Container);
        string points = Write(Scores(_rulesDialog.RuleFilters[rule]) ? Logic.Board.GetPoints(piece) : 0);
        Show(row.QuantityNeeded, null);
        Show(row.MatchRules, _rulesDialog.TextChoices.GetMatchRuleText(rule).FormatSafe(Write(Logic.MinMatchSize)));
        Show(row.BonusRules, null);
        Show(row.ContainerValue, isContainer ? points : null);
        Show(row.ObstacleValue, isContainer ? null : points);
        Show(row.GoalBonusValue, null);
    }

    /// <summary>Lava and vines score nothing once they have grown, and the level may have no others.</summary>
    private bool Scores(Tag kind)
    {
        if (kind is not (Tag.Lava or Tag.Vines) || MayArrive(LuGemFilter.RequireTag(kind)))
            return true;
        var board = Logic.Board;
        for (int x = 0; x < board.Dimensions.X; x++)
        {
            for (int y = 0; y < board.Dimensions.Y; y++)
            {
                if (board.GetGemsInSquare(x, y).Any(entry => entry.Gem.Pieces.Exists(piece => piece.HasTag(kind) && piece.MatchValue > 0)))
                    return true;
            }
        }
        return false;
    }

    private void ShowGoal(LuLevelRulesItem row)
    {
        var goal = Logic.LevelDefinition.GetNamedEvent(Logic.GoalEventName);
        row.Object.Active = goal is not null;
        if (goal is null)
            return;

        Show(row.MatchRules, null);
        Show(row.ContainerValue, null);
        Show(row.ObstacleValue, null);
        Show(row.GoalBonusValue, Write(Logic.GetVictoryBonus()));
        bool isList = row.Tasks is not null && goal.GetNumberOfConditions() > 1;
        row.MechanicViewRoot.Object.Active = !isList;
        row.TaskCard?.Active = isList;
        if (isList)
        {
            row.Tasks!.SetGoal(goal);
            Show(row.QuantityNeeded, null);
            Show(row.BonusRules, null);
        }
        else
        {
            ShowTask(row, goal.GetCondition(0));
        }
    }

    private void ShowTask(LuLevelRulesItem row, LuEventCondition task)
    {
        var gem = task.GetGemForCondition();
        int rule = Math.Max(_rulesDialog.RuleFilters.FindIndex(tag => LuGemFilter.RequireTag(tag).Matches(gem)), 0);
        var colors = _rulesDialog.GoalColors.FindAll(color => LuGemFilter.RequireTag(color).Matches(gem));
        ShowPicture(row.MechanicViewRoot, rule, colors.Count > 0 ? colors : FindColors(rule));
        Show(row.QuantityNeeded, task.GetGoalText(useShortText: true, LuGameConfig.Instance.LightWeightViewTable));
        Show(row.BonusRules, _rulesDialog.TextChoices.GetBonusRuleText(rule));
    }

    /// <summary>The colours in which the level has a rule's pieces.</summary>
    private List<Tag> FindColors(int rule)
    {
        var kind = rule == 0 ? LuGemFilter.NotTag(Tag.Container) : LuGemFilter.RequireTag(_rulesDialog.RuleFilters[rule]);
        return _rulesDialog.GoalColors.FindAll(color => Matters(new LuGemFilter(kind, LuGemFilter.Operator.And, color)));
    }

    /// <summary>Shows a rule's picture, or up to three of the pictures that it has for the colours.</summary>
    private void ShowPicture(Transform parent, int rule, List<Tag> colors)
    {
        const int most = 3;
        const float firstAngle = 2.4f, radius = 0.22f, size = 0.66f;
        parent.DestroyChildren();
        var all = _rulesDialog.GoalColors;
        var picture = Host.Scenes.Copy(_rulesDialog.GemPrefabs[rule], parent).Transform;
        if (all.Count == 0 || picture.Children.Count != all.Count)
            return;

        var shown = picture.Children.Where((_, i) => colors.Contains(all[i])).Take(most).ToList();
        foreach (var color in picture.Children)
            color.Object.Active = shown.Contains(color);
        for (int i = 0; i < shown.Count && shown.Count > 1; i++)
        {
            // Clockwise, so that the last one, in front of the others, is at the bottom.
            var (sin, cos) = MathF.SinCos(firstAngle - i * MathF.Tau / shown.Count);
            shown[i].LocalPosition = radius * new Vector3(cos, sin, 0f);
            shown[i].LocalScale *= size;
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
