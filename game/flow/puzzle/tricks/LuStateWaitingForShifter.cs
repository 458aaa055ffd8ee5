using System.Numerics;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using static Lumbrel.Presentation.LuGemGroupAnimator;
using Reason = Lumbrel.Rules.LuMoveResultsUIAction.Reason;
using SpringState = Lumbrel.Presentation.LuReelSpringController.SpringState;

namespace Lumbrel.Flow;

/// <summary>Runs while the player drags a gem from one reel to another with the shifter.</summary>
public sealed class LuStateWaitingForShifter : LuStateWaitingForTrick
{
    public const string Name = "Waiting For Shifter";

    private const float _returnSlideSpeed = 20f;
    private const float HighlightFadeTime = 0.1f;

    private ZoPointInt2d _startPosition = ZoPointInt2d.Min;
    private ZoPointInt2d _endPosition = ZoPointInt2d.Min;
    private SceneObject? _highlight;

    /// <summary>The dragged gem.</summary>
    private LuGemGroupView? _gemViewToShift;

    private Vector3 _minReelPos;
    private Vector3 _maxReelPos;

    protected override IZoButton Toggle => _puzzleHudView.ShifterButton;

    protected override LuInOutAnimator? Effects => _puzzleHudView.ShifterEffectsAnimator;

    protected override Reason Action => Reason.ShifterTrick;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        var answer = base.DoStart(prevStateName, dataFromPrevState);
        _puzzleHudView.SetShifterBig(false);
        _puzzleBoardView.DisableButtons();
        _minReelPos = _puzzleReelView.GetAlignerForPoint(ZoPointInt2d.Zero);
        _maxReelPos = _puzzleReelView.GetAlignerForPoint(_puzzleReelView.Dimensions - new ZoPointInt2d(1, 1));
        StartLoop(UpdatePosition, "Update Position", immediateFirstStep: false, ZoLoopPhase.Update);
        return answer;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerDown(IZoButton button)
    {
        if (_gemViewToShift is not null || !IsReel(button, out var reel) || Logic.Reels.GetGemAt(reel.X, reel.Y, 0)?.OnCanShoot() != true
            || _puzzleReelView.GetViewForPosition(reel.X, reel.Y, 0) is not { } view)
        {
            return ZoYield.ContinueImmediately;
        }
        _gemViewToShift = view;
        _startPosition = _endPosition = reel;
        view.SetSortingLayer(LuGemGroupView.FlyingLayer);
        view.Animator.StartState(AnimationState.BeingShifted, 0f).Forget();
        _puzzleReelView.GetSpringControllerAt(reel.X)?.SetSpringState(SpringState.Unloaded);
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerEnter(IZoButton button)
    {
        if (_gemViewToShift is null || !IsReel(button, out var reel) || Logic.Reels.GetGemAt(reel.X, reel.Y, 0)?.OnCanShoot() == false)
            return ZoYield.ContinueImmediately;
        _endPosition = reel;
        if (reel != _startPosition)
        {
            _highlight = _puzzleReelView.AddBoardSquareHighlight(null, reel);
            FadeMark(_highlight, 0f, 1f, HighlightFadeTime, isLast: false);
            _puzzleReelView.SlotHighlightAudio.Play();
        }
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerExit(IZoButton button)
    {
        if (_gemViewToShift is not null && IsReel(button, out _))
        {
            _endPosition = ZoPointInt2d.Min;
            FadeHighlight();
        }
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerUp(IZoButton button)
    {
        if (_gemViewToShift is null || !IsReel(button, out _))
            return ZoYield.ContinueImmediately;
        FadeHighlight();
        return _endPosition == ZoPointInt2d.Min || _endPosition == _startPosition
            ? ZoYield.WaitForLoop(ReturnToStartPosition, "Return to Start Position")
            : UseTrick(new LuStateUsingShifter(), new List<ZoPointInt2d> { _startPosition, _endPosition });
    }

    private void FadeHighlight()
    {
        FadeMark(_highlight, 1f, 0f, HighlightFadeTime, isLast: true);
        _highlight = null;
    }

    private ZoYieldInstruction UpdatePosition()
    {
        if (_gemViewToShift is { CachedTransform: var gem })
            gem.Position = gem.Position with { X = Math.Clamp(GetPointer(gem.Position.Z).X, _minReelPos.X, _maxReelPos.X) };
        return ZoYield.Continue;
    }

    protected override void TakeBackAim()
    {
        FadeHighlight();
        if (_gemViewToShift is { } view)
        {
            SlideHome(view);
            view.Animator.QueueState(AnimationState.IdleReels);
            _puzzleReelView.GetSpringControllerAt(_startPosition.X)?.SetSpringState(SpringState.Loaded);
        }
        base.TakeBackAim();
    }

    private void SlideHome(LuGemGroupView view)
    {
        var home = _puzzleReelView.GetAlignerForPoint(_startPosition);
        view.Animator.MasterSlider.SlideSpeed = _returnSlideSpeed;
        view.Animator.MasterSlider.SlideTo(home.X, home.Y);
        view.Animator.StartState(AnimationState.BadShift, 0f).Forget();
    }

    private IEnumerator<ZoYieldInstruction> ReturnToStartPosition()
    {
        var view = _gemViewToShift!;
        SlideHome(view);
        yield return ZoYield.WaitForSeconds(view.Animator.MasterSlider.GetRemainingSlideTime());

        view.SetSortingLayer(LuGemGroupView.RestingLayer);
        yield return view.Animator.StartState(AnimationState.BadShiftCleanup, 0f);

        view.Animator.StartState(AnimationState.IdleReels, 0f).Forget();
        _puzzleReelView.GetSpringControllerAt(_startPosition.X)?.SetSpringState(SpringState.Loaded);
        _startPosition = _endPosition = ZoPointInt2d.Min;
        _gemViewToShift = null;
    }
}
