using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A matched key or ring is destroyed and passes the match on to the piece beneath it.</summary>
public sealed class LuFullyMatchedBehaviorDestroyAndPass : ILuFullyMatchedBehavior
{
    public LuMoveResults? OnFullyMatched(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece fullyMatchedPiece,
        ref ZoRandomGenerator randomSource)
    {
        var destroyed = Destruction.FullyMatched(fullyMatchedPiece, ownerGroup, position);
        destroyed.AddIfAny(ownerGroup.RemovePieceWithResults(fullyMatchedPiece, position, board, ref randomSource));

        // Scored after the pieces that it uncovers, so that the running total grows in the order of the results.
        board.AddScoreForOnePiece(destroyed);
        Destruction.RemoveIfEmpty(ownerGroup, position, board);

        var beneath = ownerGroup.OnFullyMatched(position, board, ref randomSource);
        if (beneath is not null)
        {
            LuMoveResults consequences = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.BasicGemMatchConsequences);
            consequences.AddResultingAction(beneath);
            destroyed.AddResultingAction(consequences);
        }
        return destroyed;
    }
}
