/*
 * Passes the questions and events of the rules on to the behaviours in a group's pieces. A method
 * gives Ask a selector for one behaviour slot; Ask walks the stack from index 0 and returns the
 * first filled slot together with its piece, and the method then calls that behaviour. When no
 * piece has one, the method supplies the default itself: false, null, the given position or a
 * preset out value. OnSpawned and OnRevealed add steps of their own, and removing a piece through
 * RemovePieceWithResults leads to OnRevealed.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// The methods that the rules call on a group. The first piece from the top that has a behaviour for the call reacts for the
/// whole group, so ice also reacts for the gem beneath it. Only spawning and revealing affect several pieces.
/// </summary>
public sealed partial class LuGemGroup
{
    /// <summary>
    /// Without a behaviour the call yields null, and the comparison with true turns that into
    /// false. The simple yes-or-no questions below work the same way.
    /// </summary>
    public bool OnMatchSize() => Ask(static piece => piece.MatchSizeBehavior, out var piece)?.OnMatchSize(this, piece) == true;

    /// <summary>
    /// Calls OnMatchSize as well, because both slots have the same interface. Only the slot
    /// differs, so a piece can answer one way for a match and another way for a burst.
    /// </summary>
    public bool OnBurstSize() => Ask(static piece => piece.BurstSizeBehavior, out var piece)?.OnMatchSize(this, piece) == true;

    public bool OnIsColoredGem() => Ask(static piece => piece.ColoredBehavior, out _)?.OnIsColoredGem(this) == true;

    public bool OnCanCover() => Ask(static piece => piece.CanCoverBehavior, out var piece)?.OnCanCover(this, piece) == true;

    public bool OnCanHammer() => Ask(static piece => piece.CanHammerBehavior, out var piece)?.OnCanHammer(this, piece) == true;

    public bool OnCanShoot() => Ask(static piece => piece.CanShootBehavior, out var piece)?.OnCanShoot(this, piece) == true;

    public bool OnCanSpinAway() => Ask(static piece => piece.CanSpinAwayBehavior, out var piece)?.OnCanSpinAway(this, piece) == true;

    /// <summary>
    /// Without a behaviour for it, the group lets everything spread onto it, except a piece that was only just made and has no
    /// hits left.
    /// </summary>
    public bool OnCanSpread(LuGemPiece spreader)
        => Ask(static piece => piece.CanSpreadBehavior, out var piece)?.OnCanSpread(this, piece, spreader)
        ?? (!spreader.HasTag(LuGemPiece.Tag.JustMade) || spreader.ExtraHits > 0);

    /// <summary>
    /// Without a behaviour the result is the given position itself, so a caller can't tell that
    /// from a behaviour that chose the same square.
    /// </summary>
    public ZoPointInt3d OnFindOpenSquare(LuBoard board, ZoPointInt3d pos)
        => Ask(static piece => piece.FindOpenSquareBehavior, out var piece)?.OnFindOpenSquare(this, piece, board, pos) ?? pos;

    /// <summary>
    /// Null comes back both when no piece has a behaviour and when the behaviour itself returns
    /// null. This goes for the other events that return results directly, too.
    /// </summary>
    public LuMoveResults? OnLevelStart(LuBoard targetBoard, ZoPointInt3d targetPosition, ref ZoRandomGenerator randomSource)
        => Ask(static piece => piece.LevelStartBehavior, out var piece)?.OnLevelStart(this, targetPosition, targetBoard, piece, ref randomSource);

    public LuMoveResults? OnLinkedGemDestroyed(LuBoard targetBoard, ZoPointInt3d targetPosition, LuGemPiece linkingGem)
        => Ask(static piece => piece.LinkedGemDestroyedBehavior, out var piece)?.OnLinkedGemDestroyed(this, targetPosition, targetBoard, piece, linkingGem);

    /// <summary>
    /// The burst goes before the answering piece here, but after it in OnHitByBurst. Both are of
    /// type LuGemPiece, so the compiler wouldn't notice if they were swapped.
    /// </summary>
    public LuMoveResults? OnSuperwildSpread(ZoPointInt3d position, LuBoard board, LuGemPiece burst, ref ZoRandomGenerator randomSource)
        => Ask(static piece => piece.SuperwildSpreadBehavior, out var piece)?.OnSuperwildSpread(this, position, board, burst, piece, ref randomSource);

    public LuMoveResults? OnMatchInSquare(ZoPointInt3d position, LuBoard board, LuGemPiece? triggeringPiece, ref ZoRandomGenerator randomSource)
        => Ask(static piece => piece.MatchInSquareBehavior, out var piece)?.OnMatchInSquare(this, position, board, piece, triggeringPiece, ref randomSource);

    public LuMoveResults? OnDamaged(ZoPointInt3d position, LuBoard board, ref ZoRandomGenerator randomSource)
        => Ask(static piece => piece.DamagedBehavior, out var piece)?.OnDamaged(this, position, board, piece, ref randomSource);

    public LuMoveResults? OnChomped(ZoPointInt3d position, LuBoard board)
        => Ask(static piece => piece.ChompedBehavior, out var piece)?.OnChomped(this, position, board, piece);

    public LuMoveResults? OnFullyMatched(ZoPointInt3d position, LuBoard board, ref ZoRandomGenerator randomSource)
        => Ask(static piece => piece.FullyMatchedBehavior, out var piece)?.OnFullyMatched(this, position, board, piece, ref randomSource);

    public LuMoveResults? OnSpreadFromMatch(ZoPointInt3d position, LuBoard board, List<LuGameLogic.MatchPoint> affectedArea)
        => Ask(static piece => piece.SpreadFromMatchBehavior, out var piece)?.OnSpreadFromMatch(this, piece, board, position, affectedArea);

    public LuMoveResults? OnCovered(LuGemGroup coveringGem, ZoPointInt3d position, LuBoard board)
        => Ask(static piece => piece.CoveredBehavior, out var piece)?.OnCovered(this, piece, coveringGem, board, position);

    public LuMoveResults? OnTurnElapsed(ZoPointInt3d position, LuBoard board, LuGameLogic logic)
        => Ask(static piece => piece.TurnElapsedBehavior, out var piece)?.OnTurnElapsed(this, position, board, piece, logic);

    public LuMoveResults? OnHitByBurst(
        ZoPointInt3d position,
        LuBoard board,
        LuGemPiece burst,
        LuGameLogic.BurstPoint burstPoint,
        int projectileID,
        out bool stopSpreading,
        ref ZoRandomGenerator randomSource)
    {
        // The conditional call is skipped when no piece answers, and then nothing else would set
        // the out value. So a group without a behaviour doesn't stop the spreading.
        stopSpreading = false;
        return Ask(static piece => piece.HitByBurstBehavior, out var piece)
            ?.OnHitByBurst(this, position, board, piece, burst, burstPoint, projectileID, out stopSpreading, ref randomSource);
    }

    public LuMoveResults? OnAtBottom(ZoPointInt3d position, LuBoard board, out bool keepGoing, ref ZoRandomGenerator randomSource)
    {
        // The default for a group in which no piece has this behaviour; otherwise the behaviour
        // overwrites it.
        keepGoing = false;
        return Ask(static piece => piece.AtBottomBehavior, out var piece)
            ?.OnAtBottom(this, position, board, piece, out keepGoing, ref randomSource);
    }

    /// <summary>
    /// The piece that answers here is the one that LuGemGroup.IsImmobile judges by its DontMoveDown
    /// tag: the first with a SpaceBelowBehavior. If no piece has one, this returns null and
    /// IsImmobile returns true, so keep the two searches alike.
    /// </summary>
    public LuMoveResults? OnSpaceBelow(
        LuBoard targetBoard, LuGameLogic logic, ZoPointInt3d sourcePosition, ZoPointInt3d targetPosition, float[,]? initialSpeeds, out float finalSpeed)
    {
        finalSpeed = 0f;
        return Ask(static piece => piece.SpaceBelowBehavior, out var piece)
            ?.OnSpaceBelow(this, piece, targetBoard, logic, sourcePosition, targetPosition, initialSpeeds, out finalSpeed);
    }

    /// <summary>
    /// Uses the same interface method as the straight fall, but from its own slot. A group with
    /// only a SpaceBelowBehavior therefore gives null and a speed of 0 here.
    /// </summary>
    public LuMoveResults? OnDiagonalSpaceBelow(
        LuBoard targetBoard, LuGameLogic logic, ZoPointInt3d sourcePosition, ZoPointInt3d targetPosition, float[,]? initialSpeeds, out float finalSpeed)
    {
        finalSpeed = 0f;
        return Ask(static piece => piece.DiagonalSpaceBelowBehavior, out var piece)
            ?.OnSpaceBelow(this, piece, targetBoard, logic, sourcePosition, targetPosition, initialSpeeds, out finalSpeed);
    }

    /// <summary>
    /// Has no return value; the behaviour works on the caller's own lists, not on copies. Without a
    /// behaviour the lists stay as they are, so the match doesn't go on from this group.
    /// </summary>
    public void OnMatchSpread(
        LuGemPiece.Tag matchTag,
        ZoPointInt2d spreadPoint,
        bool fromObstacle,
        LuBoard matchBoard,
        List<LuGameLogic.MatchPoint> matchSoFar,
        List<ZoPointInt2d> placesToCheck,
        List<ZoPointInt2d>? placesToCheckObstacle)
        => Ask(static piece => piece.MatchSpreadBehavior, out var piece)?.OnMatchSpread(
            this, piece, spreadPoint, fromObstacle, matchBoard, matchTag, matchSoFar, placesToCheck, placesToCheckObstacle);

    /// <summary>Calls the spawn behaviour of one new piece, or of all pieces of a new group.</summary>
    public void OnSpawned(
        LuGemPiece? spawnedPiece, LuBoard targetBoard, ZoPointInt3d targetPosition, LuMoveResults parentResult, LuGameLogic logic, int recursiveDepth)
    {
        // With a given piece only its own slot counts, wherever it lies in the stack. If that slot
        // is empty nothing happens, even if other pieces have a spawn behaviour.
        if (spawnedPiece is not null)
        {
            spawnedPiece.SpawnedBehavior?.OnSpawned(this, targetPosition, targetBoard, spawnedPiece, parentResult, logic, recursiveDepth);
            return;
        }
        // Only tests whether any piece has the behaviour, which saves the array copy below when
        // none has. In the loop, a piece that an earlier behaviour removed still gets its call,
        // while one that was added doesn't.
        if (Ask(static piece => piece.SpawnedBehavior, out _) is null)
            return;

        // A copy, since a behaviour may add and remove pieces.
        foreach (var piece in Pieces.ToArray())
            piece.SpawnedBehavior?.OnSpawned(this, targetPosition, targetBoard, piece, parentResult, logic, recursiveDepth);
    }

    /// <summary>Called when a piece was removed and another one is on top now.</summary>
    public LuMoveResults? OnRevealed(ZoPointInt3d position, LuBoard board, ref ZoRandomGenerator randomSource)
    {
        // Also leaves here when the group has become empty, so Pieces[0] below exists.
        if (Ask(static piece => piece.RevealedBehavior, out var piece) is not { } behavior)
            return null;
        // The record names the topmost piece, though the behaviour may belong to a lower one. With
        // an upper piece that has no RevealedBehavior and a lower one that has, the record holds
        // the upper piece and the lower one reacts. It is made before the behaviour runs, which
        // may change the stack.
        var revealed = LuMoveResultsRevealed.GetFromPool(0f, Pieces[0], this, position);
        // What the behaviour causes is put under the record of the reveal, which is returned even
        // if the behaviour adds nothing.
        revealed.AddIfAny(behavior.OnRevealed(this, position, board, piece, ref randomSource));
        return revealed;
    }

    /// <summary>Finds the first behaviour for a call and its piece.</summary>
    private T? Ask<T>(Func<LuGemPiece, T?> slot, out LuGemPiece answering) where T : class
    {
        // The loop is over before the caller runs the behaviour, so a behaviour may add or remove
        // pieces without breaking this enumeration.
        foreach (var piece in Pieces)
        {
            // An empty slot means that the piece has no say, not that it says no. The search goes
            // on below it, but stops at the first filled slot, whatever that behaviour answers
            // later.
            if (slot(piece) is not { } behavior)
                continue;
            answering = piece;
            return behavior;
        }
        // Callers may use the piece only when the result isn't null. The conditional calls ensure
        // this, as they don't evaluate their arguments without a behaviour.
        answering = null!;
        return null;
    }
}
