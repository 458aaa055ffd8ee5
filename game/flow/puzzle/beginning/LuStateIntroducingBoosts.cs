using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using BoostState = Lumbrel.Presentation.LuBoostAnimator.AnimationState;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;
using SquareState = Lumbrel.Presentation.LuBoardSquareAnimator.AnimationState;

namespace Lumbrel.Flow;

/// <summary>Adds the enabled boosts at the start of a level, one after another.</summary>
public sealed class LuStateIntroducingBoosts : LuStatePuzzleBase
{
    public const string Name = "Introduce Boosts";

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        return Play(RunIntroAnimations, "Run intro animations");
    }

    protected override ZoYieldInstruction GoOn()
    {
        var next = Logic.ApplyBoostsNow ? new LuStateWaitingForAction() : LuStateIntroducingPuzzle.ExplainLevel();
        Logic.ApplyBoostsNow = false;
        return ZoStateYield.StartState(next, dataForNextState: null);
    }

    private IEnumerator<ZoYieldInstruction?> RunIntroAnimations()
    {
        (ConsumableType Type, Func<LuMoveResults> Run, BoostState State)[] boosts =
        [
            (ConsumableType.StartBomb, Logic.RunStartBomb, BoostState.StartBomb),
            (ConsumableType.StartRockets, Logic.RunStartRockets, BoostState.StartRockets),
            (ConsumableType.StartBurst, Logic.RunStartBurst, BoostState.StartBurst),
            (ConsumableType.StartSuperwild, Logic.RunStartSuperwild, BoostState.StartSuperwild),
        ];
        var player = LuPlayerManager.Data;
        foreach (var boost in boosts)
        {
            if (!player.IsBoostEnabled(boost.Type))
                continue;
            using var results = boost.Run();
            yield return Announce(boost.State);
            yield return RemoveOldPieces(results);
            yield return AddNewPieces(results);
        }

        if (player.IsBoostEnabled(ConsumableType.DoubleLaser))
        {
            Logic.SetDoubleLaser();
            yield return Announce(BoostState.DoubleLaser);
            for (int x = 0; x < Logic.Reels.Dimensions.X; x++)
            {
                if (Logic.Reels.GetGemAt(x, 0, 0)?.OnCanShoot() == false)
                    continue;
                var square = _puzzleReelView.GetSquareAnimator(x, 0, 0);
                yield return square.StartState(SquareState.Boosting, 0f);
                square.QueueState(SquareState.Boosted);
            }
        }
        yield return GoOn();
    }

    private ZoYieldInstruction Announce(BoostState boost) => _puzzleHudView.BoostAnimator.StartState(boost, 0f);

    private ZoYieldInstruction RemoveOldPieces(LuMoveResults results)
    {
        var allCovered = ZoYield.ContinueImmediately;
        foreach (var destroyed in results.GetResultingActions<LuMoveResultsGemPieceDestroyed>())
        {
            if (_puzzleBoardView.GetViewForGem(destroyed.DestroyedGemGroup) is not { } group)
                continue;
            _puzzleBoardView.DetachGemAt(destroyed.FinalPosition);
            _puzzleBoardView.AddFakeGemView(group);
            float longest = 0f;
            foreach (var view in group.PieceViews)
            {
                allCovered = allCovered.Then(view.StartStateForAllAnimators(PieceState.Covered, 0f));
                longest = MathF.Max(longest, view.GetStateDuration(PieceState.Covered));
            }
            group.GetViewForPieceIndex(0).DelayedDestroy(group, longest);
        }
        return allCovered;
    }

    private ZoYieldInstruction AddNewPieces(LuMoveResults results)
    {
        var allMade = ZoYield.ContinueImmediately;
        foreach (var created in results.GetResultingActions<LuMoveResultsGemPieceCreated>())
        {
            if (_puzzleBoardView.HasGemAt(created.InitialPosition, created.OwnerGroup))
                continue;
            _puzzleBoardView.AddGem(created.OwnerGroup, created.InitialPosition);
            var group = _puzzleBoardView.GetViewForPosition(created.InitialPosition)!;
            foreach (var view in group.PieceViews)
            {
                allMade = allMade.Then(view.StartStateForAllAnimators(PieceState.MadeByBoost, 0f));
                view.QueueStateForAllAnimators(PieceState.MadeByBoostCleanup);
                view.QueueStateForAllAnimators(PieceState.IdleBoard);
            }
        }
        return allMade;
    }
}
