using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// Draws a level's gems from its mixes. The reels have a random stream of their own and so has every column of the board for
/// every mix, so that what falls into one column doesn't depend on the others.
/// </summary>
public sealed class LuGemGenerator(LuGameLogic logic)
{
    /// <summary>Seeds all streams from the puzzle's main one, in an order that fixes every later gem.</summary>
    public void InitializeRandomGenerators() => throw new NotImplementedException($"{logic.Seed}");

    /// <summary>Whether all of the mixes allow their positions to be shuffled.</summary>
    public bool CanShuffle(List<string> mixNames) => throw new NotImplementedException();

    /// <summary>Makes a gem for every position of the order and shows each to the level's events.</summary>
    public void FillGemOrder(LuGemOrderForm order, List<string> mixNames, bool isBoard, float wildBias) => throw new NotImplementedException();

    /// <summary>Draws from the first of the mixes that is active and has something to give.</summary>
    public LuGemGroup? GenerateOneGem(
        ZoPointInt3d position, List<string> mixNames, ref bool canShuffle, out LuMoveResults? emissionResults, float wildBias, bool isBoard)
        => throw new NotImplementedException();

    public LuGemGenerator MakeCopyForAI(Dictionary<object, object> originalsAndCopies, LuGameLogic logicCopy) => throw new NotImplementedException();
}
