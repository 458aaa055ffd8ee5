using System.Numerics;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// The centre of a played level's screen, available to all code through the globals. It provides the rules and the views and
/// manages the moves that are still being played back.
/// </summary>
public sealed partial class LuPuzzleController
{
    private readonly LuBoardView _puzzleBoard;
    private readonly LuReelView _puzzleReels;
    private readonly LuGoalList _goalList;
    private readonly SceneObject _spinButton, _hammerButton, _shifterButton;
    private readonly LuTutorialBubbleManager _tutorialBubbleManager;
    private readonly LuPuzzleHudView _puzzleHudView;

    private readonly List<LuMatchController> _matchControllers = [];

    /// <summary>Since the hint timer was last started or resumed.</summary>
    private Lap _hintLap;

    /// <summary>The seconds from then until the hint, or null without a timer.</summary>
    private float? _hintTime;

    public LuPuzzleController(
        LuBoardView boardView,
        LuReelView reelView,
        LuGoalList goalList,
        SceneObject spinButton,
        SceneObject hammerButton,
        SceneObject shifterButton,
        LuTutorialBubbleManager tutorialBubbleManager,
        LuPuzzleHudView puzzleHudView)
    {
        foreach (object? argument in (ReadOnlySpan<object?>)[boardView, reelView, goalList, spinButton, hammerButton, shifterButton, tutorialBubbleManager, puzzleHudView])
            ZoAssert.AssertIsNotNull(argument);
        _puzzleBoard = boardView;
        _puzzleReels = reelView;
        _goalList = goalList;
        _spinButton = spinButton;
        _hammerButton = hammerButton;
        _shifterButton = shifterButton;
        _tutorialBubbleManager = tutorialBubbleManager;
        _puzzleHudView = puzzleHudView;
    }

    /// <summary>The time within which a final score is the best.</summary>
    public enum ScoreRecord { None, Day, AllTime }

    /// <summary>The record that the final score has set, or null until the match has ended.</summary>
    public ScoreRecord? Record { get; set; }

    /// <summary>True once the tournament has received the final score because the player closed the game after the end of the match.</summary>
    public bool IsReported { get; set; }

    /// <summary>The rules of the level. The code that creates the controller sets them at once.</summary>
    public LuGameLogic Logic { get; set; } = null!;

    /// <summary>
    /// The last button that was pressed while the game was still showing something. The player's next turn begins with it.
    /// </summary>
    public IZoButton? PressedAhead { get; set; }

    public void StartHintTimer(float duration)
    {
        _hintLap = Lap.Start();
        _hintTime = duration;
    }

    public void CancelHintTimer() => _hintTime = null;

    /// <summary>A pause brings no hint nearer.</summary>
    public void PauseHintTimer() => _hintTime -= _hintLap.Now;

    public void ResumeHintTimer() => _hintLap = Lap.Start();

    public bool HasHintTimerFired() => _hintLap.Now >= _hintTime;

    public bool IsHintTimerRunning() => _hintLap.Now < _hintTime;

    /// <summary>Returns the position in the world of a talk bubble's target.</summary>
    public Vector3 GetPositionOfScreenElement(TalkBubbleTarget target, ZoPointInt2d position) => target switch
    {
        TalkBubbleTarget.BoardSquare => _puzzleBoard.GetAlignerForPoint(position),
        TalkBubbleTarget.ReelSquare => _puzzleReels.GetAlignerForPoint(position),
        TalkBubbleTarget.GoalPanel => _goalList.Transform.Position,
        TalkBubbleTarget.SpinButton => _spinButton.Transform.Position,
        TalkBubbleTarget.HammerTrick => _hammerButton.Transform.Position,
        TalkBubbleTarget.ShifterTrick => _shifterButton.Transform.Position,
        _ => Vector3.Zero,
    };

    /// <summary>
    /// Returns the position in the world at which a hand taps a talk bubble's target. On the spin button it is near the right end,
    /// where the hand covers neither the caption nor the count.
    /// </summary>
    public Vector3 GetTapPosition(TalkBubbleTarget target, ZoPointInt2d position)
    {
        const float towardsTheEnd = 0.82f;
        var middle = GetPositionOfScreenElement(target, position);
        if (target != TalkBubbleTarget.SpinButton || _spinButton.Transform is not Rectangle button)
            return middle;
        Span<Vector3> corners = stackalloc Vector3[4];
        button.GetCorners(corners);
        return Vector3.Lerp(middle, (corners[2] + corners[3]) / 2f, towardsTheEnd);
    }

    public void AddMatchController(LuMatchController matchController) => _matchControllers.Add(matchController);

    public void RemoveMatchController(LuMatchController matchController) => _matchControllers.Remove(matchController);

    /// <summary>Whether nothing is in flight any more that a changed goal has to wait for.</summary>
    public bool AreMatchControllersReadyForGoalPresent()
    {
        foreach (var matchController in _matchControllers)
        {
            if (!matchController.IsReadyForGoalPresent())
                return false;
        }
        return true;
    }

    public bool HasMatchControllers() => _matchControllers.Count > 0;

    /// <summary>Stops all playback in its current state, at the end of a level.</summary>
    public void KillAllMatchControllers()
    {
        while (_matchControllers.Count > 0)
            _matchControllers[0].KillCoroutine();
        ZoLoopHandle.Release(ref _customAnimationsRunner);
    }

    public LuMatchController? FindMatchControllerThatMakesBurst() =>
        _matchControllers.Find(static matchController => matchController.BurstCreationResults?.GetNumberOfResultingActions() == 1);
}
