using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>Flashes the column of a tapped reel that has no possible target.</summary>
public sealed class LuStateShowingTappedReel : LuStateMatchProcessingStep
{
    public const string Name = "Showing Tapped Reel";

    private ZoPointInt2d _targetPoint;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _targetPoint = (ZoPointInt2d)dataFromPrevState!;
        return Play(ShowXOnReel, "Show X On Reel");
    }

    protected override ZoYieldInstruction GoOn() => ZoStateYield.StartState(new LuStateWaitingForAction(), dataForNextState: null);

    private IEnumerator<ZoYieldInstruction> ShowXOnReel()
    {
        var column = _puzzleBoardView.AddColumnHighlight(_targetPoint.X);
        yield return ZoYield.WaitForLoop(() => FlashMarks(_puzzleReelView.NoReelGemAudio, (column, ColumnMarkAlpha)), "Flash Marks");
        yield return GoOn();
    }
}
