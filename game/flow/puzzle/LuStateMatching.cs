using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>Matches the gem that was shot, or fires the power-up that was tapped.</summary>
public sealed class LuStateMatching : LuStateMatchProcessingStep
{
    public const string Name = "LuStateMatching";

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _puzzleHudView.DisableSpinButton().Forget();
        var square = (ZoPointInt2d)dataFromPrevState!;
        LuMoveResults results;
        LuMoveResults? burstResults = null;
        if (Logic.IsTappable(square))
        {
            results = Logic.FireSinglePowerup(square);
        }
        else
        {
            results = Logic.MatchGems(square);
            PlayMatchAudio(results.GetFlattenedResultTree().FindAll(static result => result is LuMoveResultsGemPieceDestroyed).Count);
            burstResults = Logic.CreateBursts();
        }
        _controller.CancelHintTimer();
        return Play(() => PlayBack(results, burstResults), "Wait for animations");
    }

    protected override ZoYieldInstruction GoOn() => ZoStateYield.StartState(new LuStateDroppingPieces(), dataForNextState: null);
}
