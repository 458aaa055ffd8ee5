using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>Matches the gem that was shot, or fires the power-up that was tapped.</summary>
public sealed class LuStateMatching : LuStateMatchProcessingStep
{
    public const string Name = "LuStateMatching";

    private LuMoveResults _matchingResults = null!;
    private LuMoveResults? _burstResults;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Dispose();
        _puzzleHudView.DisableSpinButton().Dispose();
        var square = (ZoPointInt2d)dataFromPrevState!;
        if (Logic.IsTappable(square))
        {
            _matchingResults = Logic.FireSinglePowerup(square);
        }
        else
        {
            _matchingResults = Logic.MatchGems(square);
            PlayMatchAudio(_matchingResults.GetFlattenedResultTree().FindAll(static result => result is LuMoveResultsGemPieceDestroyed).Count);
            _burstResults = Logic.CreateBursts();
        }
        _controller.CancelHintTimer();
        return Play(() => PlayBack(_matchingResults, _burstResults), "Wait for animations");
    }

    protected override ZoYieldInstruction GoOn() => ZoStateYield.StartState(new LuStateDroppingPieces(), dataForNextState: null);
}
