using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using static Lumbrel.Presentation.LuGemPieceAnimator;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;
using UIElementState = Lumbrel.Rules.LuGameLogic.UIElementState;

namespace Lumbrel.Flow;

/// <summary>The player chooses a superwild's colour: one of its neighbours, which pulse above the dimmed board.</summary>
public sealed partial class LuStateChoosingSuperwildColor : LuStateMatchProcessingStep
{
    public const string Name = "LuStateChoosingSuperwildColor";

    /// <summary>The number of seconds for which the release of the press that opened the choice is ignored.</summary>
    private const float TimeToConfirm = 1f;

    private ZoPointInt2d _superwildPosition;
    private ZoPointInt3d _chosenPosition;
    private double _confirmsFrom;
    private bool _hasChosen;
    private Transform? _adjacentGemsScaler;
    private Transform? _oldGemParent;

    private ZoPointInt3d SuperwildSquare => new(_superwildPosition.X, _superwildPosition.Y, 0);

    private LuGemPieceView SuperwildView => _puzzleBoardView.GetViewForPosition(SuperwildSquare)!.GetViewForPieceIndex(0);

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _superwildPosition = (ZoPointInt2d)dataFromPrevState!;
        _chosenPosition = SuperwildSquare;
        _confirmsFrom = Host.Clock.Now + TimeToConfirm;

        EnableButtons();
        bool couldSpin = _puzzleHudView.SpinButton.interactable;
        Logic.ApplyUIChanges(Logic.UIChanges_WaitForAction);
        SetSpinButton(ruled: false);
        ShowTricksWithSpin(couldSpin);
        SetBoardButtons(ruled: true);
        ShowWaitForActionPrompts();
        TakeContinueButton();
        _controller.CancelHintTimer();

        StartLoop(CheckForMouseUps, "Check for mouse ups", immediateFirstStep: false, ZoLoopPhase.Update);
        HighlightGems();
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerEnter(IZoButton button)
    {
        if (IsSquare(button, out var square))
            _chosenPosition = new ZoPointInt3d(square.X, square.Y, 0);
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonPointerExit(IZoButton button)
    {
        if (IsSquare(button, out _))
            _chosenPosition = SuperwildSquare;
        return ZoYield.ContinueImmediately;
    }

    protected override ZoYieldInstruction? GoOn() => _hasChosen ? ZoStateYield.StartState(new LuStateWaitingForAction(), dataForNextState: null) : null;

    protected override void TakeBackAim()
    {
        LowerGems();
        SetScale(HighTideScale);
        PutGemsBack();
        base.TakeBackAim();
    }

    /// <summary>Once a choice is made, it counts even if the time runs out.</summary>
    private ZoYieldInstruction CheckForMouseUps()
    {
        if (IsTimeUp)
            return EndLevel();
        if (!Host.Pointer.WentUp)
            return ZoYield.Continue;
        if (_chosenPosition == SuperwildSquare)
        {
            if (Logic.BoardButtonStates[_superwildPosition.X, _superwildPosition.Y] == UIElementState.Disabled)
                return ZoYield.Continue;
            if (Host.Clock.Now < _confirmsFrom)
            {
                _confirmsFrom = 0;
                return ZoYield.Continue;
            }
        }
        _hasChosen = true;
        Play(PointTapped, "PointTapped");
        WatchStory();
        return ZoYield.Stop;
    }

    private IEnumerator<ZoYieldInstruction?> PointTapped()
    {
        _puzzleBoardView.DisableButtons();
        bool isValid = GetChoices().Exists(choice => choice.Square == _chosenPosition);
        if (_puzzleBoardView.CancelSuperwildSelectAudio is { } cancelAudio)
            (isValid ? _puzzleBoardView.SuperwildSelectAudio : cancelAudio).Play();
        LowerGems();

        var undimmed = _puzzleBoardView.SelectionDimming?.StartTransitionOut() ?? ZoYield.ContinueImmediately;
        var restored = ZoYield.WaitForLoop(RestoreSize, "Restore Size", stepImmediately: true);
        if (isValid)
        {
            undimmed.Forget(); // continues at the same time
            ReportUIAction(LuMoveResultsUIAction.Reason.BoardCell, new ZoPointInt2d(_chosenPosition.X, _chosenPosition.Y));
            TakeColor();
            yield return SuperwildView.StartStateForAllAnimators(AnimationState.SuperwildColorSelected, 0f).Then(restored);
            PutGemsBack();
            yield return ZoStateYield.StartState(new LuStateMatching(), _superwildPosition);
        }
        yield return undimmed + restored;
        PutGemsBack();
        ReportUIAction(LuMoveResultsUIAction.Reason.BoardCell, new ZoPointInt2d(_chosenPosition.X, _chosenPosition.Y));
        yield return GoOn();
    }

    /// <summary>Gives the superwild the colour of one of its neighbours. Its tendrils will point there first.</summary>
    private void TakeColor()
    {
        var way = _chosenPosition - SuperwildSquare;
        Logic.SuperwildTendrilAngle = MathF.Atan2(way.Y, way.X);
        if (Logic.Board.GetGemAt(SuperwildSquare)?.GetTopmostPiece() is not { } superwild || Logic.Board.GetGemAt(_chosenPosition) is not { } chosen)
            return;
        superwild.AddTag(LuGemPiece.ColorToSuperwildColor(chosen.GetMatchTag()));
        SuperwildView.SetSkins(superwild);
    }

    /// <summary>The neighbours with a colour, each with its position in the order of the arrows.</summary>
    private List<(ZoPointInt3d Square, LuGemGroup Gem, int Direction)> GetChoices()
    {
        var choices = new List<(ZoPointInt3d, LuGemGroup, int)>();
        ReadOnlySpan<ZoPointInt3d> directions = [ZoPointInt3d.Up, ZoPointInt3d.Down, ZoPointInt3d.Left, ZoPointInt3d.Right];
        for (int i = 0; i < directions.Length; i++)
        {
            var square = SuperwildSquare + directions[i];
            if (Logic.Board.GetGemAt(square) is { } gem && gem.GetMatchTag() != Tag.Colorless)
                choices.Add((square, gem, i));
        }
        return choices;
    }
}
