using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>
/// A big object loses at most one hit per turn, however many of its squares are touched. Only the hammer always counts.
/// </summary>
public sealed class LuDamagedBehaviorRemoveHitOnce : ILuDamagedBehavior
{
    public LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        ref ZoRandomGenerator randomSource)
    {
        if (!damagedPiece.HasTag(Tag.Hammered))
        {
            if (damagedPiece.HasTag(Tag.Damaged))
                return null;
            damagedPiece.AddTag(Tag.Damaged);
        }

        if (damagedPiece.ExtraHits > 0)
            return Hits.TakeOne(damagedPiece, ownerGroup, position);

        LuMoveResults result = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.BigGemMatch);
        for (int i = 0; i < ownerGroup.GroupSize.X; i++)
        {
            for (int j = 0; j < ownerGroup.GroupSize.Y; j++)
            {
                var square = position + new ZoPointInt3d(i, j, 0);
                result.AddIfAny(board.GetGemAt(square)?.OnFullyMatched(square, board, ref randomSource));
            }
        }
        return result;
    }
}
