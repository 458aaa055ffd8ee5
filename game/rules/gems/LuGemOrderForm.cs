using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>An order of new gems: the squares that want one, where each comes from, and later the gems.</summary>
public sealed class LuGemOrderForm
{
    public List<ZoPointInt3d> Positions { get; private set; } = [];

    /// <summary>The maker behind each position; (-1,-1,-1) without one.</summary>
    public List<ZoPointInt3d> Origins { get; private set; } = [];

    /// <summary>A gem a position; none where no mix had one to give.</summary>
    public List<LuGemGroup?> Gems { get; } = [];

    /// <summary>The record of each gem's making.</summary>
    public List<LuMoveResults?> EmissionResults { get; } = [];

    /// <summary>Keeps both lists.</summary>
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

    /// <summary>Mixes the positions; the origins keep their order.</summary>
    public void Shuffle(ZoRandomGenerator randomSource)
    {
        for (int i = 0; i < Positions.Count - 1; i++)
        {
            int j = randomSource.Range(i, Positions.Count);
            (Positions[i], Positions[j]) = (Positions[j], Positions[i]);
        }
    }
}
