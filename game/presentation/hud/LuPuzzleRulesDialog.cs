using Lumbrel.Rules;
using Zorlane.Engine.Media;
using Zorlane.Host;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Presentation;

/// <summary>
/// Explains a level before it begins: a row for each kind of obstacle in it, and one for its goal. Four lists say what there
/// is to know about each rule; they run side by side.
/// </summary>
public sealed class LuPuzzleRulesDialog : ZoSceneView
{
    /// <summary>What the gems of a rule have in common.</summary>
    [FromTemplate] public List<LuGemPiece.Tag> RuleFilters = [];

    /// <summary>A gem of the kind, to take its value from.</summary>
    [FromTemplate] public List<Prototype> ScorePrototypes = [];

    /// <summary>Its picture.</summary>
    [FromTemplate] public List<SceneObject> GemPrefabs = [];

    // A goal of plain gems shows the gem of its colour.
    [FromTemplate] public List<LuGemPiece.Tag> GoalColors = [];
    [FromTemplate] public List<SceneObject> GoalColorPrefabs = [];

    [FromTemplate] public LuRulesDialogTextChoices TextChoices = null!;

    // The rows of the layouts for one, two and three rules; the last of each is the goal's.
    [FromTemplate] public List<LuLevelRulesItem> OneObstacleRules = [];
    [FromTemplate] public List<LuLevelRulesItem> TwoObstacleRules = [];
    [FromTemplate] public List<LuLevelRulesItem> ThreeObstacleRules = [];

    // By the number of rules, beginning with one.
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
