using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// Draws a level's gems from its mixes. The reels have a random stream of their own, and so has every column of the board for
/// every mix, so that the gems of one column don't depend on the other columns.
/// </summary>
public sealed class LuGemGenerator(LuGameLogic logic)
{
    private readonly Dictionary<string, ZoRandomGenerator[]> _boardMixGenerators = [];
    private ZoRandomGenerator _reelRandomizer = null!;

    /// <summary>Never used, but seeding it is part of the order in which the other streams get their seeds.</summary>
    private ZoRandomGenerator _generationOrderRandomizer = null!;

    /// <summary>Seeds all streams from the puzzle's main one. The order decides every later gem.</summary>
    public void InitializeRandomGenerators()
    {
        _reelRandomizer = MakeStream();
        _generationOrderRandomizer = MakeStream();
        _boardMixGenerators.Clear();
        for (int i = 0; i < logic.LevelDefinition.GetNamedMixCount(); i++)
        {
            var columns = new ZoRandomGenerator[logic.Board.Dimensions.X];
            for (int x = 0; x < columns.Length; x++)
                columns[x] = MakeStream();
            _boardMixGenerators.Add(logic.LevelDefinition.GetNamedMix(i).Name, columns);
        }
    }

    /// <summary>Whether all of the mixes allow their positions to be shuffled.</summary>
    public bool CanShuffle(List<string> mixNames)
    {
        foreach (string name in mixNames)
        {
            var mix = logic.LevelDefinition.GetNamedMix(name);
            ZoAssert.AssertIsNotNull(mix);
            if (mix?.CanShuffle == false)
                return false;
        }
        return true;
    }

    /// <summary>Makes a gem for every position of the order and reports each to the level's events.</summary>
    public void FillGemOrder(LuGemOrderForm order, List<string> mixNames, bool isBoard, float wildBias)
    {
        ZoAssert.AssertIsTrue(order.Gems.Count == 0, "The order is filled already");
        if (isBoard && CanShuffle(mixNames))
            order.Shuffle(logic.RandomState);

        bool canShuffle = true;
        for (int i = 0; i < order.Positions.Count; i++)
        {
            var gem = GenerateOneGem(order.Positions[i], mixNames, ref canShuffle, out var emissionResult, wildBias, isBoard);
            order.AddGem(gem, emissionResult);
            logic.LevelDefinition.ProcessMoveResults(emissionResult, logic);
        }
    }

    /// <summary>Draws from the first mix that is active and has a gem to give.</summary>
    public LuGemGroup? GenerateOneGem(
        ZoPointInt3d position, List<string> mixNames, ref bool canShuffle, out LuMoveResults? emissionResults, float wildBias, bool isBoard)
    {
        foreach (string name in mixNames)
        {
            var mix = logic.LevelDefinition.GetNamedMix(name);
            ZoAssert.AssertIsNotNull(mix);
            if (mix is not { Active: true })
                continue;
            var stream = isBoard ? _boardMixGenerators[name][position.X] : _reelRandomizer;
            if (mix.SampleMix(stream, wildBias) is not { } template)
                continue;

            canShuffle &= mix.CanShuffle;
            var gem = new LuGemGroup(template);
            emissionResults = LuMoveResultsGemGroupEmitted.GetFromPool(0f, gem, mix.Name);
            return gem;
        }
        emissionResults = null;
        return null;
    }

    /// <summary>Copies the generator for a look-ahead game; the copy draws the same numbers from here on.</summary>
    public LuGemGenerator MakeCopyForAI(Dictionary<object, object> originalsAndCopies, LuGameLogic logicCopy)
    {
        if (originalsAndCopies.TryGetValue(this, out object? known))
            return (LuGemGenerator)known;
        var copy = new LuGemGenerator(logicCopy);
        if (_reelRandomizer is not null)
        {
            copy._reelRandomizer = new ZoRandomGenerator(_reelRandomizer);
            copy._generationOrderRandomizer = new ZoRandomGenerator(_generationOrderRandomizer);
        }
        foreach (var (name, columns) in _boardMixGenerators)
            copy._boardMixGenerators.Add(name, Array.ConvertAll(columns, static stream => new ZoRandomGenerator(stream)));
        originalsAndCopies.Add(this, copy);
        return copy;
    }

    private ZoRandomGenerator MakeStream() => new(logic.RandomState.Range(int.MinValue, int.MaxValue));
}
