using Lumbrel.Data;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>Rewards cleared reels with a free spin. Otherwise the obstacles have their turn.</summary>
public sealed class LuStateCheckingFreeSpin : LuStateMatchProcessingStep
{
    public const string Name = "LuStateCheckingFreeSpin";

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        if (!Logic.CheckForFreeSpin())
            return GoOn();
        Logic.NumReelClears++;
        if (LuGameConfig.Instance.GetFreeSpinsEnabled())
        {
            _puzzleHudView.BoostAnimator.StartState(LuBoostAnimator.AnimationState.FreeSpin, 0f).Forget();
            return ZoStateYield.StartState(new LuStateSpinning(), dataForNextState: null);
        }
        // The next state that waits for the player spins at once.
        _puzzleHudView.ScoreView.SetScore(Logic.Board.Score, instantly: true);
        return GoOn();
    }

    protected override ZoYieldInstruction GoOn() => ZoStateYield.StartState(new LuStateRunningPostMoveActions(), dataForNextState: null);
}
