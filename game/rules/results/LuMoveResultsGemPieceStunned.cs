/*
 * Records that a piece was stunned, and on which square. GetFromPool asserts that piece and group
 * are given and fills a record from the calling thread's pool; Clear releases both when the record
 * is returned.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A spreading obstacle doesn't act for one turn.</summary>
public sealed class LuMoveResultsGemPieceStunned : LuMoveResults<LuMoveResultsGemPieceStunned>
{
    public ZoPointInt3d Position { get; private set; }
    public LuGemGroup StunnedGemGroup { get; private set; } = null!;
    public LuGemPiece StunnedGemPiece { get; private set; } = null!;

    public static LuMoveResultsGemPieceStunned GetFromPool(float deltaTime, ZoPointInt3d position, LuGemPiece stunnedGemPiece, LuGemGroup stunnedGemGroup)
    {
        ZoAssert.AssertIsNotNull(stunnedGemPiece);
        ZoAssert.AssertIsNotNull(stunnedGemGroup);
        var record = Take(deltaTime);
        // The position survives Clear, so this assignment is what replaces the value of the last
        // use.
        record.Position = position;
        record.StunnedGemPiece = stunnedGemPiece;
        record.StunnedGemGroup = stunnedGemGroup;
        return record;
    }

    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsGemPieceStunned)}: Position: {Position}";

    private protected override void Clear()
    {
        StunnedGemGroup = null!;
        StunnedGemPiece = null!;
    }
}
