using System.Numerics;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using GroupState = Lumbrel.Presentation.LuGemGroupAnimator.AnimationState;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Flow;

/// <summary>Shows the arrival of the board and its frame and the introduction of the pieces.</summary>
public sealed partial class LuStateIntroducingPuzzle
{
    /// <summary>The original scale of the spin button while it is hidden.</summary>
    private Vector3? _oldDealButtonScale;

    public override void DoStop(string nextStateName)
    {
        ShowSpinButton();
        base.DoStop(nextStateName);
    }

    protected override ZoYieldInstruction GoOn()
    {
        // The level has to be loaded even if an earlier step failed.
        if (Logic.CurrentSpot is null && !TryLoadLevel())
            return LeaveWithoutLevel();
        return ZoStateYield.StartState(Logic.DelayBoosts ? ExplainLevel() : new LuStateIntroducingBoosts(), dataForNextState: null);
    }

    internal static ZoState ExplainLevel() =>
        LuGameConfig.Instance.ShowRulesOnLevelStart ? new LuStateShowingLevelRules() : new LuStateShowingGoalStart();

    /// <summary>Hides the spin button until its first animation has placed it.</summary>
    private void HideSpinButton()
    {
        var button = _puzzleHudView.SpinButton.Object.Transform;
        _oldDealButtonScale = button.LocalScale;
        button.LocalScale = Vector3.Zero;
    }

    private void ShowSpinButton()
    {
        if (_oldDealButtonScale is { } scale)
            _puzzleHudView.SpinButton.Object.Transform.LocalScale = scale;
        _oldDealButtonScale = null;
    }

    private IEnumerator<ZoYieldInstruction?> RunIntroAnimations()
    {
        yield return ZoYield.WaitForFrames(1);
        _transitionView.AnimateOpen().Forget();
        ShowSpinButton();
        if (LuGameConfig.Instance.ShowRulesOnLevelStart)
            _puzzleHudView.DisableSpinButton().Forget();
        else
            SetSpinButton(ruled: false);
        ShowAtRestBeforeIntro();
        _poolManager.DisablePoolContainer();
        yield return _puzzleHudView.StartInTransition().Then(_puzzleBoardView.StartInTransition());

        yield return PresentPieces();
        RestPieces();
        LogLevelStart();
        yield return GoOn();
    }

    private IEnumerable<(LuGemGroup Gem, LuGemGroupView View)> GetAllGroups()
    {
        for (int x = 0; x < Logic.Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Logic.Board.Dimensions.Y; y++)
            {
                foreach (var (z, gem) in Logic.Board.GetGemsInSquare(x, y))
                {
                    if (_puzzleBoardView.GetViewForPosition(x, y, z) is { } view)
                        yield return (gem, view);
                }
            }
        }
    }

    private void ShowAtRestBeforeIntro()
    {
        foreach (var (gem, view) in GetAllGroups())
        {
            view.Animator.StartState(GroupState.IdleBoard, 0f).Forget();

            // A maker shows what it makes.
            for (int i = gem.Pieces.FindIndex(static piece => piece.HasTag(Tag.Maker)) + 1; i > 0 && i < gem.GetPieceCount(); i++)
                view.GetViewForPieceIndex(i).StartStateForAllAnimators(PieceState.IdleGoal, 0f).Forget();
        }
    }

    private ZoYieldInstruction PresentPieces()
    {
        var allPresented = ZoYield.ContinueImmediately;
        foreach (var (gem, view) in GetAllGroups())
        {
            allPresented += view.Animator.StartState(GroupState.Presenting, 0f);
            for (int i = 0; i < gem.GetPieceCount(); i++)
            {
                if (!view.GetViewForPieceIndex(i).HasStateInAnyAnimator(PieceState.IdleGoal))
                    allPresented = allPresented.Then(view.GetViewForPieceIndex(i).StartStateForAllAnimators(PieceState.Presenting, 0f));
            }
        }
        return allPresented;
    }

    private void RestPieces()
    {
        foreach (var (gem, view) in GetAllGroups())
        {
            view.Animator.StartState(GroupState.IdleBoard, 0f).Forget();
            for (int i = 0; i < gem.GetPieceCount(); i++)
            {
                if (view.GetViewForPieceIndex(i).HasStateInAnyAnimator(PieceState.IdleGoal))
                    continue;
                bool isReady = gem.GetPieceAt(i).HasTag(Tag.Chomper) && gem.GetPieceAt(i).TimeUntilAction == 0;
                view.GetViewForPieceIndex(i).StartStateForAllAnimators(isReady ? PieceState.Ready : PieceState.IdleBoard, 0f).Forget();
            }
        }
    }

    private void LogLevelStart()
    {
        var spot = Logic.CurrentSpot!;
        LuAnalytics.Instance.LogLevelStart(
            spot.GetConfigFileName(), spot.LevelNumber, (int)spot.SelectedLevelSet, LuPlayerManager.Data.PuzzlesStarted, LuPuzzlePlayer.GetPlayerId(0),
            LuPuzzlePlayer.GetPlayerId(1), Logic.Seed);
    }
}
