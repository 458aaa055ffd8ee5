using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>An order of new gems: the squares that need one, the maker of each, and later the gems.</summary>
public sealed class LuGemOrderForm
{
    public List<ZoPointInt3d> Positions { get; private set; } = [];

    /// <summary>The square of the maker for each position; <see cref="LuBoard.NoSquare"/> without one.</summary>
    public List<ZoPointInt3d> Origins { get; private set; } = [];

    /// <summary>One gem per position; null where no mix had one to give.</summary>
    public List<LuGemGroup?> Gems { get; } = [];

    /// <summary>The record that reports the making of each gem.</summary>
    public List<LuMoveResults?> EmissionResults { get; } = [];

    /// <summary>Uses both lists without copying them.</summary>
    public void SetPositions(List<ZoPointInt3d> positions, List<ZoPointInt3d> origins)
    {
        ZoAssert.AssertIsNotNull(positions);
        Positions = positions;
        Origins = origins;
    }

    public void AddGem(LuGemGroup? gem, LuMoveResults? emissionResult)
    {
        ZoAssert.AssertIsTrue(Gems.Count < Positions.Count, "Every position has its gem already");
        Gems.Add(gem);
        EmissionResults.Add(emissionResult);
    }

    /// <summary>Shuffles the positions; the origins keep their order.</summary>
    public void Shuffle(ZoRandomGenerator randomSource)
    {
        for (int i = 0; i < Positions.Count - 1; i++)
        {
            int j = randomSource.Range(i, Positions.Count);
            (Positions[i], Positions[j]) = (Positions[j], Positions[i]);
        }
    }
}
