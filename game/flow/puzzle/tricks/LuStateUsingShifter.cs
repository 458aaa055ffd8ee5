using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using static Lumbrel.Presentation.LuGemGroupAnimator;
using SpringState = Lumbrel.Presentation.LuReelSpringController.SpringState;

namespace Lumbrel.Flow;

/// <summary>Moves a gem to the place it was dragged to. A gem that was already there moves to the old place.</summary>
public sealed class LuStateUsingShifter : LuStateMatchProcessingStep
{
    public const string Name = "Using Shifter";

    private const float _displacedSlideSpeed = 20f;

    private LuMoveResults _shifterResults = null!;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        var way = (List<ZoPointInt2d>)dataFromPrevState!;
        _shifterResults = Logic.UseShifter(way[0], way[1]);
        if (!Logic.InfiniteShifters)
            CountOff(ConsumableType.Shifter);
        _puzzleHudView.SetShifterValue(LuPlayerManager.Data.GetPowerupTotal(ConsumableType.Shifter), Logic.InfiniteShifters);
        _controller.CancelHintTimer();
        return Play(AnimateShiftingGems, "Animate Shifting Gems");
    }

    protected override ZoYieldInstruction GoOn() => ZoStateYield.StartState(new LuStateCheckingGameOver(), dataForNextState: null);

    private IEnumerator<ZoYieldInstruction> AnimateShiftingGems()
    {
        if (GetMove(0) is { } shifted && _puzzleReelView.GetViewForPosition(shifted.InitialPosition) is { } view)
        {
            view.SetSortingLayer(LuGemGroupView.RestingLayer);
            view.CachedTransform.Position = _puzzleReelView.GetAlignerForPoint(shifted.FinalPosition);
            var allDone = view.Animator.StartState(AnimationState.BeingShiftedCleanup, 0f);

            var displaced = GetMove(1);
            var displacedView = displaced is null ? null : _puzzleReelView.GetViewForPosition(displaced.InitialPosition);
            if (displacedView is not null)
            {
                displacedView.SetSortingLayer(LuGemGroupView.FlyingLayer);
                var slider = displacedView.Animator.MasterSlider;
                var destination = _puzzleReelView.GetAlignerForPoint(displaced!.FinalPosition);
                slider.SlideSpeed = _displacedSlideSpeed;
                slider.SlideTo(destination.X, destination.Y);
                displacedView.Animator.StartState(AnimationState.DisplacedByShifter, 0f).Forget();
                yield return ZoYield.WaitForSeconds(slider.GetRemainingSlideTime());

                displacedView.SetSortingLayer(LuGemGroupView.RestingLayer);
                allDone += displacedView.Animator.StartState(AnimationState.DisplacedByShifterCleanup, 0f);
                _puzzleReelView.DetachGemAt(displaced.InitialPosition);
            }
            _puzzleReelView.DetachGemAt(shifted.InitialPosition);
            Insert(shifted, view);
            if (displacedView is not null)
                Insert(displaced!, displacedView);
            yield return allDone;
            view.Animator.StartState(AnimationState.IdleReels, 0f).Forget();
            displacedView?.Animator.StartState(AnimationState.IdleReels, 0f).Forget();
        }
        _shifterResults.Dispose();
        yield return GoOn();
    }

    private LuMoveResultsGemGroupMoved? GetMove(int index) =>
        index < _shifterResults.GetNumberOfResultingActions() ? _shifterResults.ResultingAction(index) as LuMoveResultsGemGroupMoved : null;

    private void Insert(LuMoveResultsGemGroupMoved move, LuGemGroupView view)
    {
        _puzzleReelView.InsertGemAt(move.FinalPosition, move.MovedGem, view);
        _puzzleReelView.GetSpringControllerAt(move.FinalPosition.X)?.SetSpringState(SpringState.Loaded);
    }
}
