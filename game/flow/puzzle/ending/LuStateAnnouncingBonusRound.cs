using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>Announces the victory mode while light sweeps over the board from its upper right corner.</summary>
public sealed class LuStateAnnouncingBonusRound : LuStateMatchProcessingStep
{
    public const string Name = "LuStateAnnouncingBonusRound";

    /// <summary>Seconds from one diagonal to the next.</summary>
    private const float CellDelta = 0.025f;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        Logic.Board.VictoryModeSeen = true;
        return Play(AnnounceBonusRound, "AnnounceBonusRound");
    }

    protected override ZoYieldInstruction GoOn() => ZoStateYield.StartState(new LuStateCheckingGameOver(), dataForNextState: null);

    private IEnumerator<ZoYieldInstruction> AnnounceBonusRound()
    {
        yield return Show(LuBoostAnimator.AnimationState.VictoryMode);
        var glow = ZoYield.WaitForLoop(GlowBoard, "Glow Board", stepImmediately: true);
        yield return Show(LuBoostAnimator.AnimationState.VictoryModeCleanup);
        yield return glow;
        yield return GoOn();
    }

    private ZoYieldInstruction Show(LuBoostAnimator.AnimationState state) => _puzzleHudView.BoostAnimator.StartState(state, 0f);

    private IEnumerator<ZoYieldInstruction> GlowBoard()
    {
        var dimensions = Logic.Board.Dimensions;
        for (int distance = 0; distance < dimensions.X + dimensions.Y; distance++)
        {
            bool hasLit = false;
            for (int x = dimensions.X - 1; x >= 0; x--)
                hasLit |= TryLight(new ZoPointInt2d(x, x + distance - dimensions.X + 1));
            if (hasLit)
                yield return ZoYield.WaitForSeconds(CellDelta);
        }
    }

    private bool TryLight(ZoPointInt2d point)
    {
        if (!Logic.Board.IsPointOnBoard(point) || LuBoard.MissingSquareFilter.Matches(Logic.Board.GetGemAt(point.X, point.Y, 0)))
            return false;
        var square = _puzzleBoardView.GetSquareAnimator(point.X, point.Y, 0);
        square.StartState(LuBoardSquareAnimator.AnimationState.VictoryMode, 0f).Forget();
        square.QueueState(LuBoardSquareAnimator.AnimationState.VictoryModeIdle);
        return true;
    }
}
