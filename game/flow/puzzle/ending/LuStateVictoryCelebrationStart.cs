using System.Numerics;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using BoostState = Lumbrel.Presentation.LuBoostAnimator.AnimationState;
using SpinCountState = Lumbrel.Presentation.LuSpinCountAnimator.AnimationState;

namespace Lumbrel.Flow;

/// <summary>Shows the celebration of a victory or the end of a lost game.</summary>
public sealed class LuStateVictoryCelebrationStart : LuStateVictoryStep
{
    private const int EndingMusic = 1;
    private const float PauseBeforeVictory = 0.5f, PauseBeforeGameOver = 0.05f;
    private const float HopForce = 20f, SecondsPerDiagonal = 0.03f;

    private object? _dataFromPrevState;

    public override string GetName() => "Victory Celebration Start";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _dataFromPrevState = dataFromPrevState;
        return Play(MainAnimation, "Main Animation");
    }

    protected override ZoYieldInstruction GoOn() => ZoStateYield.StartState(new LuStateShowingFinalTally(), _dataFromPrevState);

    private IEnumerator<ZoYieldInstruction?> MainAnimation()
    {
        ZoSoundManager.Instance.SetCurrentMusic(EndingMusic, loop: false);
        if (_puzzleHudView.BoostAnimator.IsAnimating)
            _puzzleHudView.BoostAnimator.StopActiveAnimation(setToEnd: true);
        else if (_puzzleHudView.SpinCountAnimator.IsAnimating)
            _puzzleHudView.SpinCountAnimator.StartState(SpinCountState.OneSpinLeftWarningIdle, 0f).Forget();
        if (_puzzleHudView.PuzzleTimer.WarningAnimator is { IsAnimating: true } warning)
            warning.StopActiveAnimation(setToEnd: true);

        // A match that is given up may leave a lesson standing; a bubble without a text sends it away.
        _tutorialBubbleManager.RunTalkBubble(new LuConfigTalkBubble(), GetName());

        bool isWon = Logic.IsWon();
        if (isWon)
            StartLoop(LetGemsHop, "Let gems hop", immediateFirstStep: true, ZoLoopPhase.Update);
        yield return ZoYield.WaitForSeconds(isWon ? PauseBeforeVictory : PauseBeforeGameOver);
        _puzzleHudView.LowerVeil();
        yield return _puzzleHudView.BoostAnimator.StartState(isWon ? BoostState.VictoryMode : BoostState.GameOver, 0f);
        yield return GoOn();
    }

    /// <summary>Fills the pause before the ribbon: one diagonal hops after the other, away from the goal's card.</summary>
    private IEnumerator<ZoYieldInstruction> LetGemsHop()
    {
        var dimensions = _puzzleBoardView.Dimensions;
        for (int diagonal = 0; diagonal < dimensions.X + dimensions.Y - 1; diagonal++)
        {
            _puzzleBoardView.PushDiagonal(diagonal, new Vector2(0f, HopForce));
            yield return ZoYield.WaitForSeconds(SecondsPerDiagonal);
        }
    }
}
