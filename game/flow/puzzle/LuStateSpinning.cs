using Lumbrel.Backend;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using GroupState = Lumbrel.Presentation.LuGemGroupAnimator.AnimationState;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;
using SpringState = Lumbrel.Presentation.LuReelSpringController.SpringState;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Flow;

/// <summary>
/// Spins the reels: the remaining gems fly away, and new ones arrive column by column. The first spin starts the clock.
/// </summary>
public sealed class LuStateSpinning : LuStatePuzzleBase
{
    public const string Name = "Spinning";

    /// <summary>About how long a spin takes, in seconds. The intervals of the reels and the clips of their pieces decide it.</summary>
    public const float Duration = 0.6f;

    /// <summary>The colours that a spinning gem may show, in the order in which the mix is searched.</summary>
    private static readonly Tag[] _flickerColors = [Tag.Blue, Tag.Green, Tag.Orange, Tag.Purple, Tag.Red, Tag.Wild, Tag.Yellow];

    private LuMoveResults _spinResults = null!;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _puzzleHudView.SetShifterBig(false);
        _puzzleHudView.SetHammerBig(false);
        _puzzleBoardView.DisableButtons();
        _puzzleReelView.DisableButtons();
        if (!Logic.HasPerformedOneSpin)
        {
            _puzzleHudView.PuzzleTimer.StartTimer();
            foreach (var boost in LuPlayerManager.Data.GetEnabledBoosts())
                CountOff(boost);
        }
        _spinResults = Logic.SpinReels();
        _puzzleHudView.SetSpinCount(Logic.SpinsRemaining, animate: true);
        _controller.CancelHintTimer();
        return Play(AnimateSpinningGems, "Animate Spinning Gems");
    }

    /// <summary>The spin started when the button was pressed, so this state receives the release.</summary>
    public override ZoYieldInstruction? DoProcessButtonPointerUp(IZoButton button)
    {
        if (button == _puzzleHudView.SpinButton)
            _puzzleHudView.DisableSpinButton().Forget();
        return base.DoProcessButtonPointerUp(button);
    }

    protected override ZoYieldInstruction GoOn() => ZoStateYield.StartState(new LuStateCheckingFreeSpin(), dataForNextState: null);

    private IEnumerator<ZoYieldInstruction> AnimateSpinningGems()
    {
        var allSpunAway = SpinAway();
        var fakeViews = DetachSpunAway();

        var allSpun = ZoYield.ContinueImmediately;
        var arrived = new bool[_puzzleReelView.Dimensions.X];
        foreach (var created in _spinResults.GetResultingActions<LuMoveResultsGemPieceCreated>())
        {
            int column = created.InitialPosition.X;
            if (!arrived[column])
            {
                arrived[column] = true;
                yield return ZoYield.WaitForSeconds(_puzzleReelView.SpinStaggerInterval);
                allSpun += BringIn(created);
            }
            allSpun += SpinBottomPiece(created);
        }
        _puzzleReelView.SpinFullyCompleteAudio.Play();

        yield return allSpun;
        yield return allSpunAway;
        foreach (var view in fakeViews)
        {
            view.ClearPieceViews();
            ZoPrefabPoolManager.Release(view.Object);
        }
        yield return GoOn();
    }

    private ZoYieldInstruction SpinAway()
    {
        var allSpunAway = ZoYield.ContinueImmediately;
        foreach (var destroyed in _spinResults.GetResultingActions<LuMoveResultsGemPieceDestroyed>())
        {
            if (_puzzleReelView.GetViewForPosition(destroyed.FinalPosition)?.GetViewForPiece(destroyed.DestroyedGemPiece) is not { } view)
                continue;
            _puzzleReelView.GetSpringControllerAt(destroyed.FinalPosition.X)?.SetSpringState(SpringState.Unloaded);
            allSpunAway = allSpunAway.Then(view.StartStateForAllAnimators(PieceState.SpunAway, 0f));
        }
        return allSpunAway;
    }

    /// <summary>The gems that fly away stay visible but no longer belong to their reel.</summary>
    private List<LuGemGroupView> DetachSpunAway()
    {
        var fakeViews = new List<LuGemGroupView>();
        foreach (var destroyed in _spinResults.GetResultingActions<LuMoveResultsGemPieceDestroyed>())
        {
            if (_puzzleReelView.GetViewForPosition(destroyed.FinalPosition) is not { } view)
                continue;
            _puzzleReelView.DetachGemAt(destroyed.FinalPosition);
            _puzzleReelView.AddFakeGemView(view);
            fakeViews.Add(view);
        }
        return fakeViews;
    }

    /// <summary>Adds a column's new gem to its reel.</summary>
    private ZoYieldInstruction BringIn(LuMoveResultsGemPieceCreated created)
    {
        if (Logic.Reels.GetGemAt(created.InitialPosition) is not { } gem)
            return ZoYield.ContinueImmediately;
        _puzzleReelView.AddGem(gem, created.InitialPosition);
        var animator = _puzzleReelView.GetViewForPosition(created.InitialPosition)!.Animator;
        if (created.OwnerGroup.OnCanShoot())
        {
            _puzzleReelView.GetSpringControllerAt(created.InitialPosition.X)?.SetSpringState(SpringState.Loaded);
            return ZoYield.WaitForLoop(() => SpinAndThenBeIdleGroup(animator), "Spin and then be idle gemgroup", stepImmediately: true);
        }
        animator.StartState(GroupState.IdleReels, 0f).Forget();
        return ZoYield.ContinueImmediately;
    }

    private ZoYieldInstruction SpinBottomPiece(LuMoveResultsGemPieceCreated created)
    {
        if (Logic.Reels.GetGemAt(created.InitialPosition)?.Pieces is not [.., var piece]
            || _puzzleReelView.GetViewForPosition(created.InitialPosition)?.GetViewForPiece(piece) is not { } view)
        {
            return ZoYield.ContinueImmediately;
        }
        if (created.OwnerGroup.OnCanShoot())
        {
            return ZoYield.WaitForLoop(StartLoop(
                () => SpinAndThenBeIdlePiece(view, piece, created.SourceMix), "Spin and then be idle gempiece", immediateFirstStep: true, ZoLoopPhase.Update));
        }
        view.StartStateForAllAnimators(PieceState.IdleReels, 0f).Forget();
        return ZoYield.ContinueImmediately;
    }

    private static IEnumerator<ZoYieldInstruction> SpinAndThenBeIdleGroup(LuGemGroupAnimator animator)
    {
        yield return animator.StartState(GroupState.SpinningUp, 0f);
        animator.StartState(GroupState.IdleReels, 0f).Forget();
    }

    private IEnumerator<ZoYieldInstruction> SpinAndThenBeIdlePiece(LuGemPieceView view, LuGemPiece piece, LuGemMix? mix)
    {
        var spunUp = view.StartStateForAllAnimators(PieceState.SpinningUp, 0f);
        foreach (var color in _flickerColors)
            view.GetIndicator(color)?.Object.Active = false;
        foreach (var color in ChooseFlicker(GetColors(mix), piece))
        {
            var indicator = view.GetIndicator(color);
            indicator?.Object.Active = true;
            yield return ZoYield.WaitForSeconds(_puzzleReelView.SpinColorChangeInterval);
            indicator?.Object.Active = false;
        }
        view.SetSkins(piece);
        view.QueueStateForAllAnimators(PieceState.IdleReels);
        yield return spunUp;
    }

    /// <summary>The colours that the mix can produce.</summary>
    private static List<Tag> GetColors(LuGemMix? mix)
    {
        var colors = new List<Tag>();
        for (int element = 0; element < (mix?.GetElementCount() ?? 0); element++)
        {
            foreach (var piece in mix!.GetGemForElement(element).Pieces)
            {
                if (FindColor(piece) is { } color && !colors.Contains(color))
                    colors.Add(color);
            }
        }
        return colors;
    }

    private static Tag? FindColor(LuGemPiece piece) => Array.FindIndex(_flickerColors, piece.HasTag) is >= 0 and var index ? _flickerColors[index] : null;

    /// <summary>
    /// Chooses colours from the last to the first. No colour is shown twice in a row, and the last one differs from the gem's own
    /// colour.
    /// </summary>
    private Tag[] ChooseFlicker(List<Tag> colors, LuGemPiece piece)
    {
        if (colors.Count < 2)
            return [];
        var flicker = new Tag[Math.Max(0, _puzzleReelView.NumberOfSpinChanges)];
        int next = FindColor(piece) is { } own ? Math.Max(0, colors.IndexOf(own)) : 0;
        for (int i = flicker.Length - 1; i >= 0; i--)
        {
            int drawn = Host.Random.Next(colors.Count - 1);
            next = drawn < next ? drawn : drawn + 1;
            flicker[i] = colors[next];
        }
        return flicker;
    }
}
