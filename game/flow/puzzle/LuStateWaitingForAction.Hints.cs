using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using static Lumbrel.Presentation.LuBoardSquareAnimator;
using MoveType = Lumbrel.Rules.LuGameLogic.MoveType;
using PositionMode = Lumbrel.Data.LuEventPayloadOverrideHint.PositionMode;
using TimeMode = Lumbrel.Data.LuEventPayloadOverrideHint.TimeMode;

namespace Lumbrel.Flow;

/// <summary>Shows a hint after some time without a move: a good move, or the spin button if there is none.</summary>
public sealed partial class LuStateWaitingForAction
{
    private const float HintPollInterval = 0.5f;

    /// <summary>The square with the current hint.</summary>
    private LuBoardSquareAnimator? _hintedSquare;

    public void ClearHint()
    {
        if (_puzzleHudView.SpinButtonHintAnimator.IsIn)
            _puzzleHudView.SpinButtonHintAnimator.StartTransitionOut().Forget();
        if (_hintedSquare?.GetCurrentAnimationName() is nameof(AnimationState.BeingHinted) or nameof(AnimationState.BeingHintedIdle))
        {
            _hintedSquare.StartState(AnimationState.BeingHintedCleanup, 0f).Forget();
            _hintedSquare.QueueState(AnimationState.Visible);
        }
        _hintedSquare = null;
    }

    /// <summary>Shows one hint.</summary>
    private IEnumerator<ZoYieldInstruction> CheckForHint()
    {
        while (!_controller.HasHintTimerFired())
            yield return ZoYield.WaitForSeconds(HintPollInterval);

        _tutorialBubbleManager.HideExplanation(atOnce: false);
        if (Logic.HintTarget != ZoPointInt2d.Min)
            ShowHint(Logic.HintTarget);
        else
            yield return _puzzleHudView.SpinButtonHintAnimator.StartTransitionIn();
    }

    private void ShowHint(ZoPointInt2d target)
    {
        var square = _puzzleBoardView.GetSquareAnimator(target.X, target.Y, 0);
        if (square.GetCurrentAnimationName() is not (nameof(AnimationState.Visible) or nameof(AnimationState.BeingHintedCleanup) or nameof(AnimationState.RolledOverCleanup)))
            return;
        bool usesTappingHand = Logic.HintPositionMode == PositionMode.Overridden || Logic.HintTimeMode == TimeMode.Overridden;
        square.SetHintColor(Logic.GetMoveType(target) == MoveType.ShootGem ? Logic.Reels.GetGemAt(target.X, 0, 0) : null, usesTappingHand);
        square.StartState(AnimationState.BeingHinted, 0f).Forget();
        square.QueueState(AnimationState.BeingHintedIdle);
        _hintedSquare = square;
    }
}
