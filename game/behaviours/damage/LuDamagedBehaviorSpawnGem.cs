/*
 * Lets another damage behaviour decide whether a hit counts, and if it does, adds a new gem to the
 * struck group and reports it under the same result.
 */
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Every hit that counts also throws out a gem, as a mine cart does with its rubies.</summary>
public sealed class LuDamagedBehaviorSpawnGem(LuDefinitionTableGems.Prototype gemToSpawn, ILuDamagedBehavior nextBehavior)
    : ILuDamagedBehavior
{
    public LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        ref ZoRandomGenerator randomSource)
    {
        var result = nextBehavior.OnDamaged(ownerGroup, position, board, damagedPiece, ref randomSource);
        // Null means that the hit didn't count, so no gem is made and the caller gets the null
        // too.
        if (result is null)
            return null;

        var gem = LuDefinitionTableGems.Instance.MakeGem(gemToSpawn);
        // Read after the next behaviour has run, so the gem gets the count as that behaviour left
        // it.
        gem.ExtraHits = damagedPiece.ExtraHits;
        ownerGroup.AddPiece(gem);

        LuMoveResults created = LuMoveResultsGemPieceCreated.GetFromPool(0f, LuMoveResultsGemPieceCreated.Reason.MineCartHit,
            position, gem, ownerGroup, 0, null);
        result.AddResultingAction(created);
        created.AddIfAny(ownerGroup.OnRevealed(position, board, ref randomSource));
        return result;
    }
}
