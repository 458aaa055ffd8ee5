using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A shot gem lies on top of a lock. The lock is hit when that gem is destroyed.</summary>
public sealed class LuCoveredBehaviorAttachToGroup : ILuCoveredBehavior
{
    public LuMoveResults? OnCovered(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemGroup coveringGroup, LuBoard board,
        ZoPointInt3d position)
    {
        LuMoveResults root = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.CoveringGem);
        controllingPiece.AddTag(LuGemPiece.Tag.Covered);
        CoveringPieces.MoveInto(ownerGroup, 0, coveringGroup, position, root);
        return root;
    }
}
