using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// The interface around the board during a puzzle: goals, score, time and pause above it, spins and tricks below. It only
/// displays. The states decide the effect of a button and when it can be pressed.
/// </summary>
public sealed partial class LuPuzzleHudView : ZoSceneView
{
    [FromTemplate] private LuGoalList _goalList = null!;
    [FromTemplate] private ZoButton _goalListButton = null!;
    [FromTemplate] private RichLabel _levelNumberLabel = null!;
    [FromTemplate] public LuLevelNumberTextChoices LevelNumberTextChoices = null!;
    [FromTemplate] private LuScoreView _scoreView = null!;
    [FromTemplate] private ZoButton _scoreViewButton = null!;
    [FromTemplate] private LuInOutAnimator _bottomHudAnimator = null!;
    [FromTemplate] private LuInOutAnimator _topHudAnimator = null!;
    [FromTemplate] private ZoButton _pauseButton = null!;
    [FromTemplate] private ZoButton _resumeButton = null!;
    [FromTemplate] private SceneObject _pauseResumePanel = null!;
    [FromTemplate] public LuPuzzleTimerView PuzzleTimer = null!;

    // The area that stays bright when a tutorial darkens the screen.
    [FromTemplate] public SceneObject SpinButtonCutout = null!;
    [FromTemplate] public SceneObject GoalPanelCutout = null!;
    [FromTemplate] public SceneObject HammerTrickCutout = null!;
    [FromTemplate] public SceneObject ShifterTrickCutout = null!;

    /// <summary>The numbered animations that a level's events can play here.</summary>
    [FromTemplate] public LuListBasedAnimator ListAnimator = null!;

    [FromTemplate] public LuBoostAnimator BoostAnimator = null!;
    [FromTemplate] private LuInOutAnimator? _veil;
    [FromTemplate] private Transform _eventBoostPresentContainer = null!;
    [FromTemplate] private LuInOutAnimator _eventBoostPresentAnimator = null!;
    [FromTemplate] private Transform _eventBoostStartLocation = null!;
    [FromTemplate] private Transform _eventBoostUnlockContainer = null!;
    [FromTemplate] private LuInOutAnimator _eventBoostUnlockAnimator = null!;

    public LuGoalList GoalList => _goalList;
    public IZoButton GoalListButton => _goalListButton;
    public RichLabel LevelNumberLabel => _levelNumberLabel;
    public LuScoreView ScoreView => _scoreView;
    public IZoButton ScoreViewButton => _scoreViewButton;
    public LuInOutAnimator BottomHudAnimator => _bottomHudAnimator;
    public LuInOutAnimator TopHudAnimator => _topHudAnimator;
    public IZoButton PauseButton => _pauseButton;
    public IZoButton ResumeButton => _resumeButton;
    public SceneObject PauseResumePanel => _pauseResumePanel;
    public Transform EventBoostPresentContainer => _eventBoostPresentContainer;
    public LuInOutAnimator EventBoostPresentAnimator => _eventBoostPresentAnimator;
    public Transform EventBoostStartLocation => _eventBoostStartLocation;
    public Transform EventBoostUnlockContainer => _eventBoostUnlockContainer;
    public LuInOutAnimator EventBoostUnlockAnimator => _eventBoostUnlockAnimator;

    /// <summary>Enables all buttons except the spin button, which is set separately.</summary>
    public override void EnableButtons()
    {
        foreach (var button in Buttons)
        {
            if (button != SpinButton)
                button.interactable = true;
        }
    }

    /// <summary>Darkens the match for its ending. The veil stays, however many cards of the ending request it.</summary>
    public void LowerVeil()
    {
        if (_veil is { IsIn: false })
            _veil.StartTransitionIn().Forget();
    }

    public void RemoveVeil() => _veil?.SetToInBeginning();

    protected override void DoAwake()
    {
        AssertAreSet(
            _goalList, SpinButtonCutout, GoalPanelCutout, HammerTrickCutout, ShifterTrickCutout, _spinButton, _spinButtonAnimator, _spinButtonActivateAudio,
            _spinCountLabel, _spinCountAnimator, _spinButtonLabel, _payForSpinsAnimator, _payForSpinsButton, _endButton, _paySpinLabel, _paySpinButtonObj,
            _bottomHudAnimator, _topHudAnimator, _levelNumberLabel, LevelNumberTextChoices, _shifterButton, _shifterCountLabel, _shifterCountBacking,
            _shifterPlusIcon, _hammerButton, _hammerCountLabel, _hammerCountBacking, _hammerPlusIcon, PuzzleTimer, _pauseButton, _pauseResumePanel,
            _resumeButton, _scoreViewButton, _goalListButton);
        RegisterButtons(
            _scoreViewButton, _goalListButton, _spinButton, _shifterButton, _hammerButton, _pauseButton, _resumeButton, _endButton, _payForSpinsButton);
        AssertAreSet(
            ListAnimator, _eventBoostPresentContainer, _eventBoostPresentAnimator, _eventBoostStartLocation, _eventBoostUnlockContainer,
            _eventBoostUnlockAnimator);
        _spinButton?.Refused += RefuseSpin;
    }
}
