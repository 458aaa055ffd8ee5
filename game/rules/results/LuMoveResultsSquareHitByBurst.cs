/*
 * Records the arrival of a projectile at a square, whether or not a piece was there. GetFromPool
 * fills a record from the calling thread's pool, and the code that moves the projectile on can set
 * Blocked afterwards.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A burst's projectile reached a square.</summary>
public sealed class LuMoveResultsSquareHitByBurst : LuMoveResults<LuMoveResultsSquareHitByBurst>
{
    /// <summary>Extra hits of the piece before the hit; -1 without a piece.</summary>
    public int InitialExtraHits { get; private set; }

    /// <summary>
    /// Null is allowed for the group and the piece, so readers must check before using them.
    /// </summary>
    public LuGemGroup? HitGemGroup { get; private set; }
    public LuGemPiece? HitGemPiece { get; private set; }
    public ZoPointInt3d Position { get; private set; }

    /// <summary>Whether the projectile stopped here.</summary>
    public bool Blocked { get; set; }

    public int ProjectileID { get; private set; }

    public static LuMoveResultsSquareHitByBurst GetFromPool(
        float deltaTime,
        ZoPointInt3d position,
        LuGemGroup? hitGemGroup,
        LuGemPiece? hitGemPiece,
        int initialExtraHits,
        int projectileID)
    {
        var record = Take(deltaTime);
        record.Position = position;
        record.HitGemGroup = hitGemGroup;
        record.HitGemPiece = hitGemPiece;
        record.InitialExtraHits = initialExtraHits;
        record.ProjectileID = projectileID;
        // Blocked is no parameter; without this a reused record could still say that its
        // projectile stopped.
        record.Blocked = false;
        return record;
    }

    /// <summary>
    /// Prints only the position, which exists even when no piece was hit.
    /// </summary>
    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsSquareHitByBurst)}: Position: {Position}";
}
