using Lumbrel.Rules;
using Zorlane.Engine.Core;
using static Lumbrel.Presentation.LuMatchController.MatchProgressData;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;

namespace Lumbrel.Presentation;

/// <summary>Shows the burst created by a match.</summary>
public sealed partial class LuMatchController
{
    /// <summary>Whether the level has ended, so that nothing may appear on the board any more.</summary>
    private bool IsOutdated => _isKilled || !ZoGlobals.Instance.Contains<LuPuzzleController>() || ZoGlobals.Instance.Get<LuPuzzleController>() != _controller;

    private void MakePowerup()
    {
        if (_hasMadePowerup)
            return;
        _hasMadePowerup = true;
        StartLoop(CreateBursts, "Create bursts");
    }

    private IEnumerator<ZoYieldInstruction?> CreateBursts()
    {
        try
        {
            if (!HasNewBurst || BurstCreationResults!.ResultingAction(0) is not LuMoveResultsGemPieceCreated created)
                yield break;
            var (group, square) = (created.OwnerGroup, created.InitialPosition);
            var groupView = _puzzleBoardView.CreateFakeGemView(group, square);
            var view = groupView.GetViewForPiece(created.CreatedPiece) ?? groupView.GetViewForPieceIndex(0);
            groupView.SetSortingLayer(LuGemGroupView.FlyingLayer);
            PushArea(square, BirthFactor);
            yield return view.StartStateForAllAnimators(PieceState.Generating, 0f);
            if (IsOutdated)
                yield break;

            view.StartStateForAllAnimators(PieceState.GeneratingCleanup, 0f).Forget();
            ShowGains(created, view);
            var consequences = PlayConsequences(created);
            while (!IsOutdated && !consequences.TrueForAll(static playback => playback.IsReadyToAdvance()))
                yield return ZoYield.Continue;
            if (IsOutdated)
                yield break;

            ClearSquare(square, consequences);
            _puzzleBoardView.InsertGemAt(square, group, groupView);
            while (!IsOutdated && !view.AreAllAnimatorsFinished())
                yield return ZoYield.Continue;
            if (IsOutdated)
                yield break;
            groupView.SetSortingLayer(LuGemGroupView.RestingLayer);
            view.StartStateForAllAnimators(PieceState.IdleBoard, 0f).Forget();
        }
        finally
        {
            // The match has to continue even after an error.
            _powerupAnimationFinished = true;
        }
    }

    /// <summary>Plays the effects of the new burst on the pieces in its place.</summary>
    private List<LuMatchController> PlayConsequences(LuMoveResultsGemPieceCreated created)
    {
        var consequences = new List<LuMatchController>();
        for (int i = created.GetNumberOfResultingActions() - 1; i >= 0; i--)
        {
            var result = created.ResultingAction(i);
            if (result is LuMoveResultsGoalProgress)
                continue;
            // The playback disposes its tree, which must only happen once.
            created.DetachAction(i);
            consequences.Add(new LuMatchController(result, null, _backgroundView, _puzzleBoardView, _puzzleHudView, _controller, null));
        }
        return consequences;
    }

    /// <summary>
    /// Removes the old views from the burst's square. A view that is still in an animation is returned by its own record.
    /// </summary>
    private void ClearSquare(ZoPointInt3d square, List<LuMatchController> consequences)
    {
        if (_puzzleBoardView.GetViewForPosition(square) is not { } oldView)
            return;
        if (!IsPlaying(oldView) && !consequences.Exists(playback => playback.IsPlaying(oldView)))
        {
            _puzzleBoardView.RemoveGemAt(square);
            return;
        }
        _puzzleBoardView.DetachGemAt(square);
        _puzzleBoardView.AddFakeGemView(oldView);
    }

    private bool IsPlaying(LuGemGroupView view) =>
        _allMatches.Exists(record => record.GemGroupView == view && record.DestroyedEvent is not null && record.ProgressState != MatchProgressState.Done);
}
