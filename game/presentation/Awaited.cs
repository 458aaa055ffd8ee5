using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

// Views whose real types are on their way: what the states and the playback ask of them, and no more. Whoever brings one in
// deletes it here.

public sealed class LuPuzzleHudView : ZoSceneView
{
    [FromTemplate] private LuGoalList _goalList = null!;
    [FromTemplate] private LuScoreView _scoreView = null!;
    [FromTemplate] private RichLabel _levelNumberLabel = null!, _spinButtonLabel = null!;
    [FromTemplate] private LuInOutAnimator _bottomHudAnimator = null!, _topHudAnimator = null!, _payForSpinsAnimator = null!;
    [FromTemplate] private ZoButton _goalListButton = null!, _scoreViewButton = null!, _pauseButton = null!, _spinButton = null!, _payForSpinsButton = null!, _endButton = null!, _resumeButton = null!;
    [FromTemplate] private ZoToggle _shifterButton = null!, _hammerButton = null!;
    [FromTemplate] private SceneObject _spinCountIndicator = null!, _pauseResumePanel = null!;
    [FromTemplate] private LuSpinCountAnimator _spinCountAnimator = null!;

    [FromTemplate] public LuInOutAnimator? SpinButtonHintAnimator;
    [FromTemplate] public LuListBasedAnimator? ListAnimator;
    [FromTemplate] public LuBoostAnimator? BoostAnimator;
    [FromTemplate] public LuPuzzleTimerView PuzzleTimer = null!;

    public LuGoalList GoalList => _goalList;
    public LuScoreView ScoreView => _scoreView;
    public RichLabel LevelNumberLabel => _levelNumberLabel;
    public RichLabel SpinButtonLabel => _spinButtonLabel;
    public LuInOutAnimator BottomHudAnimator => _bottomHudAnimator;
    public LuInOutAnimator TopHudAnimator => _topHudAnimator;
    public LuInOutAnimator? ShifterEffectsAnimator => null;
    public LuInOutAnimator? HammerEffectsAnimator => null;
    public IZoButton GoalListButton => _goalListButton;
    public IZoButton ScoreViewButton => _scoreViewButton;
    public IZoButton PauseButton => _pauseButton;
    public IZoButton SpinButton => _spinButton;
    public IZoButton PayForSpinsButton => _payForSpinsButton;
    public IZoButton EndButton => _endButton;
    public IZoButton ResumeButton => _resumeButton;
    public IZoButton ShifterButton => _shifterButton;
    public IZoButton HammerButton => _hammerButton;
    public SceneObject SpinCountIndicator => _spinCountIndicator;
    public SceneObject PauseResumePanel => _pauseResumePanel;
    public LuSpinCountAnimator SpinCountAnimator => _spinCountAnimator;
    public bool ShowingPayForSpins { get; private set; }

    public override void EnableButtons()
    {
        bool spins = _spinButton.interactable;
        base.EnableButtons();
        _spinButton.interactable = spins;
    }

    public ZoYieldInstruction EnableSpinButton()
    {
        _spinButton.interactable = true;
        return ZoYield.ContinueImmediately;
    }

    public ZoYieldInstruction DisableSpinButton()
    {
        if (ShowingPayForSpins)
            return EnablePayForSpinsUI(false, 0, true);
        _spinButton.interactable = false;
        return ZoYield.ContinueImmediately;
    }

    public ZoYieldInstruction EnablePayForSpinsUI(bool doShow, int spinCost, bool canAffordSpin)
    {
        bool changes = doShow != ShowingPayForSpins;
        ShowingPayForSpins = doShow;
        _endButton.interactable = doShow;
        _payForSpinsButton.interactable = doShow && canAffordSpin;
        return !changes ? ZoYield.ContinueImmediately : doShow ? _payForSpinsAnimator.StartTransitionIn() : _payForSpinsAnimator.StartTransitionOut();
    }

    public void SetSpinCount(int count, bool animate) { }

    public void SetHammerValue(int newValue, bool infinite) { }

    public void SetShifterValue(int newValue, bool infinite) { }

    public void SetHammerBig(bool big) { }

    public void SetShifterBig(bool big) { }

    protected override void DoAwake()
    {
        foreach (var button in (ReadOnlySpan<IZoButton>)[_scoreViewButton, _goalListButton, _spinButton, _shifterButton, _hammerButton, _pauseButton, _resumeButton, _endButton, _payForSpinsButton])
            RegisterButton(button);
    }
}

public sealed class LuPuzzleTimerView : ZoEngineBehaviour
{
    private const float InitialSeconds = 300f;

    private float _endTime, _pausedTime;
    private bool _hasStarted;

    [FromTemplate] public LuInOutAnimator? WarningAnimator;

    public bool IsPaused { get; private set; }

    public void ResetTimer() => _hasStarted = IsPaused = false;

    public void StartTimer() => (_hasStarted, IsPaused, _endTime) = (true, false, Host.Clock.Now + InitialSeconds);

    public void Pause()
    {
        if (_hasStarted && !IsPaused)
            (IsPaused, _pausedTime) = (true, Host.Clock.Now);
    }

    public void Resume()
    {
        if (IsPaused)
            (IsPaused, _endTime) = (false, _endTime + Host.Clock.Now - _pausedTime);
    }

    public float GetRemainingTime() => !_hasStarted ? InitialSeconds : _endTime - (IsPaused ? _pausedTime : Host.Clock.Now);

    public bool IsExpired() => _hasStarted && !IsPaused && Host.Clock.Now > _endTime;

    protected override void DoValidate() { }

    protected override void DoAwake() { }

    protected override void DoStart() { }
}

public sealed class LuScoreView : ZoEngineBehaviour
{
    public void SetScore(int score, bool instantly) { }

    protected override void DoValidate() { }

    protected override void DoAwake() { }

    protected override void DoStart() { }
}

public sealed class LuGoalList : ZoEngineBehaviour
{
    [FromTemplate] public LuGoalListAnimator Animator = null!;

    public void SetGoal(LuGameEvent goalEvent) { }

    public LuGoalListItem? GetGoalItemAtIndex(int index) => null;

    protected override void DoValidate() { }

    protected override void DoAwake() { }

    protected override void DoStart() { }
}

public sealed class LuGoalListItem : ZoEngineBehaviour
{
    [FromTemplate] public LuGoalListItemAnimator Animator = null!;

    public float GetPartialProgress() => 0f;

    public LuGemGroupView? GetGemView() => null;

    public void UpdateGoal(LuEventCondition goalCondition) { }

    public void IncrementGoal(LuEventCondition goalCondition) { }

    protected override void DoValidate() { }

    protected override void DoAwake() { }

    protected override void DoStart() { }
}

public sealed class LuGoalListAnimator : LuStateAnimator<LuGoalListAnimator.AnimationState>
{
    [FromTemplate] public ZoPlayableAnimationData PresentGoalItems, AllGoalItemsCompleted, Idle;

    public enum AnimationState { PresentGoalItems, AllGoalItemsCompleted, Idle }
}

public sealed class LuGoalListItemAnimator : LuStateAnimator<LuGoalListItemAnimator.AnimationState>
{
    [FromTemplate] public ZoPlayableAnimationData PresentGoalItem, Idle, UpdateGoalItem, GoalItemCompleted;

    public enum AnimationState { PresentGoalItem, Idle, UpdateGoalItem, GoalItemCompleted }
}

public sealed class LuSpinCountAnimator : LuStateAnimator<LuSpinCountAnimator.AnimationState>
{
    [FromTemplate]
    public ZoPlayableAnimationData Idle, PresentMoves, UsedMove, LastSpinWarningIn, LastSpinWarningIdle, OneSpinLeftWarningIn, OneSpinLeftWarningIdle, ContinueToken, ConvertEndGame;

    public enum AnimationState
    {
        Idle, PresentMoves, UsedMove, LastSpinWarningIn, LastSpinWarningIdle, OneSpinLeftWarningIn, OneSpinLeftWarningIdle, ContinueToken, ConvertEndGame,
    }
}

public sealed class LuScreenTransitionView : ZoSceneView
{
    public void SetToClosed() { }

    public ZoYieldInstruction AnimateOpen() => ZoYield.ContinueImmediately;

    protected override void DoAwake() { }
}

public sealed class LuStartDialogView : ZoSceneView
{
    [FromTemplate] public ZoMusicGroup? MusicGroup;

    protected override void DoAwake() { }
}

public sealed class LuScoreFlashView : ZoEngineBehaviour
{
    [FromTemplate] private RichLabel _text = null!;

    public RichLabel Text => _text;

    public void Animate(LuPuzzleController controller) { }

    public void StopAnimation() { }

    protected override void DoValidate() { }

    protected override void DoAwake() { }

    protected override void DoStart() { }
}

public sealed class LuRollupDialog : ZoSceneView
{
    protected override void DoAwake() { }
}
