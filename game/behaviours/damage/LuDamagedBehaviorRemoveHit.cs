using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Each hit takes an extra hit off the piece. A piece without extra hits is used up, in all squares it covers.</summary>
public sealed class LuDamagedBehaviorRemoveHit : ILuDamagedBehavior
{
    public LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        ref ZoRandomGenerator randomSource)
    {
        if (damagedPiece.ExtraHits > 0)
            return Hits.TakeOne(damagedPiece, ownerGroup, position);

        var result = ownerGroup.OnFullyMatched(position, board, ref randomSource);
        for (int i = 0; i < ownerGroup.GroupSize.X; i++)
        {
            for (int j = 0; j < ownerGroup.GroupSize.Y; j++)
            {
                if (i == 0 && j == 0)
                    continue;

                var square = position + new ZoPointInt3d(i, j, 0);
                var part = board.GetGemAt(square)?.OnFullyMatched(square, board, ref randomSource);
                if (part is null)
                    continue;

                // The struck square itself may have reported nothing.
                result ??= LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.BigGemMatch);
                result.AddResultingAction(part);
            }
        }
        return result;
    }
}
