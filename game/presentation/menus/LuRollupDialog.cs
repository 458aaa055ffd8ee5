using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows the score of a level line by line, and asks whether the player liked it.</summary>
public sealed class LuRollupDialog : ZoSceneView
{
    [FromTemplate] private LuRollupAnimator _rollupAnimator = null!;
    [FromTemplate] private RichLabel _dialogTitle = null!;
    [FromTemplate] private RichLabel _gemScoreLabel = null!;
    [FromTemplate] private RichLabel _extraSpinsScoreLabel = null!;
    [FromTemplate] private RichLabel _timeScoreLabel = null!;
    [FromTemplate] private RichLabel _victoryScoreLabel = null!;
    [FromTemplate] private RichLabel _extraDealScoreLabel = null!;
    [FromTemplate] private RichLabel _totalScoreLabel = null!;
    [FromTemplate] private ZoButton _okButton = null!;
    [FromTemplate] private SceneObject _extraDealPanel = null!;
    [FromTemplate] private ZoToggle _likeToggle = null!;
    [FromTemplate] private SceneObject _recordBadgePanel = null!;
    [FromTemplate] private SceneObject _allTimeBestBadge = null!;
    [FromTemplate] private SceneObject _dailyBestBadge = null!;

    public LuRollupAnimator RollupAnimator => _rollupAnimator;
    public RichLabel DialogTitle => _dialogTitle;
    public RichLabel GemScoreLabel => _gemScoreLabel;
    public RichLabel ExtraSpinsScoreLabel => _extraSpinsScoreLabel;
    public RichLabel TimeScoreLabel => _timeScoreLabel;
    public RichLabel VictoryScoreLabel => _victoryScoreLabel;
    public RichLabel ExtraDealScoreLabel => _extraDealScoreLabel;
    public RichLabel TotalScoreLabel => _totalScoreLabel;
    public IZoButton OKButton => _okButton;
    public SceneObject ExtraDealPanel => _extraDealPanel;
    public ZoToggle LikeToggle => _likeToggle;
    public SceneObject RecordBadgePanel => _recordBadgePanel;
    public SceneObject AllTimeBestBadge => _allTimeBestBadge;
    public SceneObject DailyBestBadge => _dailyBestBadge;

    protected override void DoAwake()
    {
        AssertAreSet(
            _rollupAnimator, _gemScoreLabel, _extraSpinsScoreLabel, _timeScoreLabel, _victoryScoreLabel, _totalScoreLabel, _extraDealScoreLabel,
            _extraDealPanel, _likeToggle, _dialogTitle, _recordBadgePanel, _allTimeBestBadge, _dailyBestBadge);
        RegisterButton(_okButton);
    }
}
