using Lumbrel.Presentation;
using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>The base of the states that close a level.</summary>
public abstract class LuStateVictoryStep : LuStateMatchProcessingStep
{
    protected LuRollupDialog _rollupDialog = null!;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _rollupDialog = ZoSceneManager.FindSceneView<LuRollupDialog>();
        _rollupDialog.SetController(this);
        CountResult();
        return ZoYield.ContinueImmediately;
    }
}
