using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>After a fall, lets pieces that have reached the bottom react. If there are none, the chain is over.</summary>
public sealed class LuStateMatchingAtBottom : LuStateMatchProcessingStep
{
    public const string Name = "LuStateMatchingAtBottom";

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        return Logic.MatchAtBottom() is { } matchingResults
            ? Play(() => PlayBack(matchingResults, burstResults: null), "Wait for animations")
            : ZoStateYield.StartState(new LuStateCheckingFreeSpin(), dataForNextState: null);
    }

    protected override ZoYieldInstruction GoOn() => ZoStateYield.StartState(new LuStateDroppingPieces(), dataForNextState: null);
}
