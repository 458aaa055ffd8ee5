using Lumbrel.Rules;
using Zorlane.Engine.Media;
using Zorlane.Host;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Presentation;

/// <summary>
/// Explains a level before it begins, with a row for each kind of obstacle and one for its goal. Four parallel lists contain the
/// data of each rule.
/// </summary>
public sealed class LuPuzzleRulesDialog : ZoSceneView
{
    /// <summary>The common tag of a rule's gems.</summary>
    [FromTemplate] public List<LuGemPiece.Tag> RuleFilters = [];

    /// <summary>A gem of the kind, which determines the value shown.</summary>
    [FromTemplate] public List<Prototype> ScorePrototypes = [];

    /// <summary>The picture of the rule. For pieces in different colours it has a child for each of <see cref="GoalColors"/>.</summary>
    [FromTemplate] public List<SceneObject> GemPrefabs = [];

    [FromTemplate] public List<LuGemPiece.Tag> GoalColors = [];

    [FromTemplate] public LuRulesDialogTextChoices TextChoices = null!;

    // The rows of the layouts for one, two and three rules. The last one in each is the goal's.
    [FromTemplate] public List<LuLevelRulesItem> OneObstacleRules = [];
    [FromTemplate] public List<LuLevelRulesItem> TwoObstacleRules = [];
    [FromTemplate] public List<LuLevelRulesItem> ThreeObstacleRules = [];

    // By the number of rules, starting with one.
    [FromTemplate] public List<RichLabel> LevelNameLabels = [];
    [FromTemplate] public List<SceneObject> RuleLayouts = [];

    [FromTemplate] private ZoButton _playButton = null!;
    [FromTemplate] public SceneObject PlayText = null!;
    [FromTemplate] public SceneObject OkayText = null!;
    [FromTemplate] private ZoButton _moreInfoButton = null!;

    public IZoButton PlayButton => _playButton;
    public IZoButton MoreInfoButton => _moreInfoButton;

    protected override void DoAwake() => RegisterButtons(_playButton, _moreInfoButton);
}
