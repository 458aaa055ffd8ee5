/*
 * Records which piece now lies on top of its group, and where. GetFromPool overwrites all three
 * properties of a record from the calling thread's pool, so nothing of an earlier use shows
 * through.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A piece became the top of its group.</summary>
public sealed class LuMoveResultsRevealed : LuMoveResults<LuMoveResultsRevealed>
{
    public LuGemGroup OwnerGroup { get; private set; } = null!;
    public LuGemPiece RevealedGemPiece { get; private set; } = null!;
    public ZoPointInt3d RevealedPosition { get; private set; }

    public static LuMoveResultsRevealed GetFromPool(float deltaTime, LuGemPiece revealedPiece, LuGemGroup ownerGroup, ZoPointInt3d revealedPosition)
    {
        var record = Take(deltaTime);
        record.RevealedGemPiece = revealedPiece;
        record.OwnerGroup = ownerGroup;
        record.RevealedPosition = revealedPosition;
        return record;
    }

    /// <summary>
    /// Reads the piece's identifier, so the record must have been made with a piece.
    /// </summary>
    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsRevealed)}: Revealed piece: {RevealedGemPiece.DebugIdentifier}";
}
