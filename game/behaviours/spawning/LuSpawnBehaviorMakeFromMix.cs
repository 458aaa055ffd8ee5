/*
 * Replaces a spawner with gems drawn from its mixes, at the same place in its group. OnSpawned
 * takes out the spawner and its creation records, gets replacements from MakePieces, inserts and
 * reports them, and then runs their own spawn behaviours one level deeper. That recursion expands
 * nested spawners, and the depth counter ends it.
 */
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A spawner replaces itself with gems from its mixes, which may contain further spawners.</summary>
public sealed class LuSpawnBehaviorMakeFromMix : ILuSpawnedBehavior
{
    private const int MaxRecursionDepth = 100;

    public void OnSpawned(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece spawnedPiece, LuMoveResults ownerResults,
        LuGameLogic logic, int recursionDepth)
    {
        // Must be read before the removal, because the replacements go here: with index 2, two new
        // gems land at 2 and 3.
        int index = ownerGroup.FindPiece(spawnedPiece);
        ownerGroup.RemovePiece(spawnedPiece);
        var template = DetachRecords(spawnedPiece, ownerResults);

        var newPieces = MakePieces(spawnedPiece.GemMixNames, position, board, logic, recursionDepth);
        for (int i = 0; i < newPieces.Count; i++)
        {
            ownerGroup.AddPieceAt(newPieces[i], index + i);
            // Without an old record the gems are still placed, but not reported.
            if (template is null)
                continue;

            var created = LuMoveResultsGemPieceCreated.GetFromPool(template.DeltaTime, template.Initiator,
                position, newPieces[i], ownerGroup, index + i, template.ContributingPieces);
            created.SourceMix = template.SourceMix;
            ownerResults.AddResultingAction(created);
        }

        // A loop of its own, so that all new pieces are in place before one of them replaces
        // itself and shifts the indices.
        foreach (var piece in newPieces)
            ownerGroup.OnSpawned(piece, board, position, ownerResults, logic, recursionDepth + 1);
    }

    /// <summary>
    /// Removes the spawner's own records from the results. The latest one is the template for the records of the new gems.
    /// </summary>
    private static LuMoveResultsGemPieceCreated? DetachRecords(LuGemPiece spawner, LuMoveResults results)
    {
        LuMoveResultsGemPieceCreated? latest = null;
        // Going backwards keeps the remaining indices valid after a detach and makes the first hit
        // the latest record.
        for (int index = results.GetNumberOfResultingActions() - 1; index >= 0; index--)
        {
            if (results.ResultingAction(index) is not LuMoveResultsGemPieceCreated created || created.CreatedPiece != spawner)
                continue;
            results.DetachAction(index);
            latest ??= created;
        }
        return latest;
    }

    private static List<LuGemPiece> MakePieces(List<string> mixNames, ZoPointInt3d position, LuBoard board, LuGameLogic logic, int recursionDepth)
    {
        var order = new LuGemOrderForm();
        order.SetPositions([position], [LuBoard.NoSquare]);
        logic.GemGenerator.FillGemOrder(order, mixNames, board == logic.Board, 1f);

        order.EmissionResults[0]?.Dispose();
        // Past the depth limit, or when the order stayed empty, a blue gem ends the chain.
        return recursionDepth <= MaxRecursionDepth && order.Gems[0] is { } gem
            ? gem.Pieces
            : [LuDefinitionTableGems.Instance.MakeGem(LuDefinitionTableGems.Prototype.BlueNormal)];
    }
}
