using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using InternalPrototype = Lumbrel.Data.LuDefinitionTableGems.InternalPrototype;

namespace Lumbrel.Behaviours;

/// <summary>
/// Builds a big object (a totem, a debris or a mine cart) over the squares that it covers: one group per square, of which the
/// top-left one is the master.
/// </summary>
public sealed class LuSpawnBehaviorPlaceBigObjectPieces(InternalPrototype topLeftType, InternalPrototype notTopLeftType) : ILuSpawnedBehavior
{
    public void OnSpawned(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece spawnedPiece, LuMoveResults ownerResults,
        LuGameLogic logic, int recursionDepth)
    {
        var size = ownerGroup.GroupSize;
        LuMoveResultsGemPieceCreated? template = null;
        for (int x = 0; x < size.X; x++)
        {
            for (int y = 0; y < size.Y; y++)
            {
                var cell = position + new ZoPointInt3d(x, y, 0);
                var displaced = board.GetGemAt(cell);
                if (displaced is not null)
                {
                    board.RemoveGemAt(cell);
                    var record = DetachRecord(spawnedPiece, ownerResults);
                    template ??= record;
                }

                var part = MakePart(spawnedPiece, size, isMaster: x == 0 && y == 0);
                var group = new LuGemGroup { GroupSize = size, PositionInGroup = new ZoPointInt2d(x, y) };
                if (displaced == ownerGroup)
                    ReplaceInStack(spawnedPiece, part, ownerGroup, group);
                else
                    group.AddPiece(part);
                board.InsertGemAt(group, cell);

                // The code that placed the big object has already reported it. Without that record the parts appear at once, as
                // from a pattern. Views show the group that contains the part, not the placed group, which has left the board.
                ownerResults.AddResultingAction(LuMoveResultsGemPieceCreated.GetFromPool(template?.DeltaTime ?? 0f,
                    template?.Initiator ?? LuMoveResultsGemPieceCreated.Reason.ApplyPattern, cell, part, group, 0,
                    template?.ContributingPieces));
                if (spawnedPiece.HasTag(LuGemPiece.Tag.JustMade))
                    part.AddTag(LuGemPiece.Tag.JustMade);
                ownerGroup.OnSpawned(part, board, position, ownerResults, logic, recursionDepth + 1);
            }
        }
    }

    private static LuMoveResultsGemPieceCreated? DetachRecord(LuGemPiece bigObject, LuMoveResults results)
    {
        for (int index = 0; index < results.GetNumberOfResultingActions(); index++)
        {
            if (results.ResultingAction(index) is LuMoveResultsGemPieceCreated created && created.CreatedPiece == bigObject)
            {
                results.DetachAction(index);
                return created;
            }
        }
        return null;
    }

    private LuGemPiece MakePart(LuGemPiece bigObject, ZoPointInt2d size, bool isMaster)
    {
        var part = LuDefinitionTableGems.Instance.MakeGem(isMaster ? topLeftType : notTopLeftType);
        part.GroupSize = size;
        if (isMaster)
            part.ExtraHits = bigObject.ExtraHits;
        return part;
    }

    /// <summary>Puts the part where the big object was in the stack, between the pieces above and below.</summary>
    private static void ReplaceInStack(LuGemPiece bigObject, LuGemPiece part, LuGemGroup from, LuGemGroup to)
    {
        foreach (var piece in from.Pieces)
            to.Pieces.Add(piece == bigObject ? part : piece);
    }
}
