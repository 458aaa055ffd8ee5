/*
 * Passes game events and yes-or-no questions about one gem group on to the behaviours of its
 * pieces. A method reads one behaviour property of each piece in the order of Pieces, skips pieces
 * where it is null, and hands the behaviour it finds the group and the caller's arguments. The
 * group itself only supplies the answer for the case that no piece has the behaviour. Apart from
 * OnSpawned, no loop goes on after a behaviour has run, so a behaviour may change Pieces without
 * disturbing the enumeration; a method that kept looping would need a copy like the one OnSpawned
 * takes.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// The questions. The first piece from the top that has a behaviour for a question answers it for the whole group, whatever
/// it answers: ice speaks for the gem beneath it. Spawning and revealing alone concern more than one piece.
/// </summary>
public sealed partial class LuGemGroup
{
    /// <summary>
    /// Null means either that no piece has the behaviour or that the behaviour returned null; the
    /// caller can't tell the two apart. The generator is passed by reference so that a behaviour
    /// draws from the caller's stream, and without a behaviour nothing is drawn.
    /// </summary>
    public LuMoveResults? OnLevelStart(LuBoard targetBoard, ZoPointInt3d targetPosition, ref ZoRandomGenerator randomSource)
    {
        foreach (var piece in Pieces)
        {
            if (piece.LevelStartBehavior is { } behavior)
                return behavior.OnLevelStart(this, targetPosition, targetBoard, piece, ref randomSource);
        }
        return null;
    }

    public LuMoveResults? OnLinkedGemDestroyed(LuBoard targetBoard, ZoPointInt3d targetPosition, LuGemPiece linkingGem)
    {
        foreach (var piece in Pieces)
        {
            // The answering piece and linkingGem have the same type, so the compiler wouldn't
            // notice if they were swapped here.
            if (piece.LinkedGemDestroyedBehavior is { } behavior)
                return behavior.OnLinkedGemDestroyed(this, targetPosition, targetBoard, piece, linkingGem);
        }
        return null;
    }

    public LuMoveResults? OnHitByBurst(ZoPointInt3d position, LuBoard board, LuGemPiece burst, LuGameLogic.BurstPoint burstPoint, int projectileID, out bool stopSpreading, ref ZoRandomGenerator randomSource)
    {
        foreach (var piece in Pieces)
        {
            if (piece.HitByBurstBehavior is { } behavior)
                return behavior.OnHitByBurst(this, position, board, piece, burst, burstPoint, projectileID, out stopSpreading, ref randomSource);
        }
        // The out parameter needs a value on this path, too. False means that a group without the
        // behaviour doesn't ask for the spreading to stop.
        stopSpreading = false;
        return null;
    }

    public LuMoveResults? OnSuperwildSpread(ZoPointInt3d position, LuBoard board, LuGemPiece burst, ref ZoRandomGenerator randomSource)
    {
        foreach (var piece in Pieces)
        {
            // The burst goes before the answering piece here, the reverse of OnHitByBurst. Both
            // are of type LuGemPiece, so the wrong order would still compile.
            if (piece.SuperwildSpreadBehavior is { } behavior)
                return behavior.OnSuperwildSpread(this, position, board, burst, piece, ref randomSource);
        }
        return null;
    }

    /// <summary>
    /// The triggering piece may be null and is passed on as it is, so a behaviour has to cope with
    /// a match that names no piece.
    /// </summary>
    public LuMoveResults? OnMatchInSquare(ZoPointInt3d position, LuBoard board, LuGemPiece? triggeringPiece, ref ZoRandomGenerator randomSource)
    {
        foreach (var piece in Pieces)
        {
            if (piece.MatchInSquareBehavior is { } behavior)
                return behavior.OnMatchInSquare(this, position, board, piece, triggeringPiece, ref randomSource);
        }
        return null;
    }

    public LuMoveResults? OnDamaged(ZoPointInt3d position, LuBoard board, ref ZoRandomGenerator randomSource)
    {
        foreach (var piece in Pieces)
        {
            // One call reaches at most one piece. If Pieces[0] and Pieces[1] both have the
            // behaviour, only Pieces[0] hears of the damage, and Pieces[1] isn't told that it was
            // passed over.
            if (piece.DamagedBehavior is { } behavior)
                return behavior.OnDamaged(this, position, board, piece, ref randomSource);
        }
        return null;
    }

    public LuMoveResults? OnChomped(ZoPointInt3d position, LuBoard board)
    {
        foreach (var piece in Pieces)
        {
            if (piece.ChompedBehavior is { } behavior)
                return behavior.OnChomped(this, position, board, piece);
        }
        return null;
    }

    public LuMoveResults? OnFullyMatched(ZoPointInt3d position, LuBoard board, ref ZoRandomGenerator randomSource)
    {
        foreach (var piece in Pieces)
        {
            if (piece.FullyMatchedBehavior is { } behavior)
                return behavior.OnFullyMatched(this, position, board, piece, ref randomSource);
        }
        return null;
    }

    /// <summary>
    /// SpreadTileInto calls this on a tile of the board with an area of a single core point, the
    /// hammered square. A tile without the behaviour returns null and adds nothing to the results.
    /// </summary>
    public LuMoveResults? OnSpreadFromMatch(ZoPointInt3d position, LuBoard board, List<LuGameLogic.MatchPoint> affectedArea)
    {
        foreach (var piece in Pieces)
        {
            if (piece.SpreadFromMatchBehavior is { } behavior)
                return behavior.OnSpreadFromMatch(this, piece, board, position, affectedArea);
        }
        return null;
    }

    public LuMoveResults? OnSpaceBelow(LuBoard targetBoard, LuGameLogic logic, ZoPointInt3d sourcePosition, ZoPointInt3d targetPosition, float[,]? initialSpeeds, out float finalSpeed)
    {
        foreach (var piece in Pieces)
        {
            if (piece.SpaceBelowBehavior is { } behavior)
                return behavior.OnSpaceBelow(this, piece, targetBoard, logic, sourcePosition, targetPosition, initialSpeeds, out finalSpeed);
        }
        // Null with speed 0 is the answer of a group that doesn't react to the space below it.
        finalSpeed = 0f;
        return null;
    }

    public LuMoveResults? OnDiagonalSpaceBelow(LuBoard targetBoard, LuGameLogic logic, ZoPointInt3d sourcePosition, ZoPointInt3d targetPosition, float[,]? initialSpeeds, out float finalSpeed)
    {
        foreach (var piece in Pieces)
        {
            // The property differs from the one in OnSpaceBelow, but the method called on it has
            // the same name. A group can so react to a straight gap and ignore a diagonal one:
            // with only SpaceBelowBehavior set, this loop finds nothing and the result is null.
            if (piece.DiagonalSpaceBelowBehavior is { } behavior)
                return behavior.OnSpaceBelow(this, piece, targetBoard, logic, sourcePosition, targetPosition, initialSpeeds, out finalSpeed);
        }
        finalSpeed = 0f;
        return null;
    }

    public LuMoveResults? OnAtBottom(ZoPointInt3d position, LuBoard board, out bool keepGoing, ref ZoRandomGenerator randomSource)
    {
        foreach (var piece in Pieces)
        {
            if (piece.AtBottomBehavior is { } behavior)
                return behavior.OnAtBottom(this, position, board, piece, out keepGoing, ref randomSource);
        }
        // Without a behaviour the caller is told not to keep going, and there is no result.
        keepGoing = false;
        return null;
    }

    public bool OnMatchSize()
    {
        foreach (var piece in Pieces)
        {
            if (piece.MatchSizeBehavior is { } behavior)
                return behavior.OnMatchSize(this, piece);
        }
        // A group counts only if a piece speaks up for it; silence is a no.
        return false;
    }

    public bool OnBurstSize()
    {
        foreach (var piece in Pieces)
        {
            // Both size questions end in a method named OnMatchSize, so only the property read
            // here keeps them apart. One group may therefore count toward the match and not toward
            // a burst, or the other way round.
            if (piece.BurstSizeBehavior is { } behavior)
                return behavior.OnMatchSize(this, piece);
        }
        return false;
    }

    public bool OnIsColoredGem()
    {
        foreach (var piece in Pieces)
        {
            // Unlike the other questions, this one doesn't tell the behaviour which piece it was
            // asked for.
            if (piece.ColoredBehavior is { } behavior)
                return behavior.OnIsColoredGem(this);
        }
        return false;
    }

    public bool OnCanCover()
    {
        foreach (var piece in Pieces)
        {
            if (piece.CanCoverBehavior is { } behavior)
                return behavior.OnCanCover(this, piece);
        }
        return false;
    }

    /// <summary>
    /// Asked of the group that gets covered; coveringGem is the other group.
    /// </summary>
    public LuMoveResults? OnCovered(LuGemGroup coveringGem, ZoPointInt3d position, LuBoard board)
    {
        foreach (var piece in Pieces)
        {
            if (piece.CoveredBehavior is { } behavior)
                return behavior.OnCovered(this, piece, coveringGem, board, position);
        }
        return null;
    }

    /// <summary>
    /// IsHammerable relies on a plain false here: a group in the play layer that answers false ends
    /// its search, since only a missing group makes it look at the layers below. CountHammerHits
    /// asks the pieces one by one instead, and there a piece without the behaviour doesn't stop the
    /// count.
    /// </summary>
    public bool OnCanHammer()
    {
        foreach (var piece in Pieces)
        {
            if (piece.CanHammerBehavior is { } behavior)
                return behavior.OnCanHammer(this, piece);
        }
        return false;
    }

    public bool OnCanShoot()
    {
        foreach (var piece in Pieces)
        {
            if (piece.CanShootBehavior is { } behavior)
                return behavior.OnCanShoot(this, piece);
        }
        return false;
    }

    public bool OnCanSpinAway()
    {
        foreach (var piece in Pieces)
        {
            if (piece.CanSpinAwayBehavior is { } behavior)
                return behavior.OnCanSpinAway(this, piece);
        }
        return false;
    }

    /// <summary>
    /// Hands over the logic instead of a generator; a behaviour that has to draw can use its
    /// RandomState.
    /// </summary>
    public LuMoveResults? OnTurnElapsed(ZoPointInt3d position, LuBoard board, LuGameLogic logic)
    {
        foreach (var piece in Pieces)
        {
            if (piece.TurnElapsedBehavior is { } behavior)
                return behavior.OnTurnElapsed(this, position, board, piece, logic);
        }
        return null;
    }

    /// <summary>Without a say of its own the group lets everything spread onto it but what was only just made and has no hits left.</summary>
    public bool OnCanSpread(LuGemPiece spreader)
    {
        foreach (var piece in Pieces)
        {
            if (piece.CanSpreadBehavior is { } behavior)
                return behavior.OnCanSpread(this, piece, spreader);
        }
        // A spreader tagged JustMade with 0 extra hits is refused; with 1 extra hit it may spread,
        // and without the tag it may spread even at 0.
        return !spreader.HasTag(LuGemPiece.Tag.JustMade) || spreader.ExtraHits > 0;
    }

    public ZoPointInt3d OnFindOpenSquare(LuBoard board, ZoPointInt3d pos)
    {
        foreach (var piece in Pieces)
        {
            if (piece.FindOpenSquareBehavior is { } behavior)
                return behavior.OnFindOpenSquare(this, piece, board, pos);
        }
        // The unchanged position stands for "no other square", so the caller can't tell from it
        // whether a behaviour was asked.
        return pos;
    }

    /// <summary>
    /// Returns nothing, so a behaviour can answer only through what it is handed, such as the
    /// lists. Without a behaviour they stay as they were. The obstacle list may be null.
    /// </summary>
    public void OnMatchSpread(
        LuGemPiece.Tag matchTag,
        ZoPointInt2d spreadPoint,
        bool fromObstacle,
        LuBoard matchBoard,
        List<LuGameLogic.MatchPoint> matchSoFar,
        List<ZoPointInt2d> placesToCheck,
        List<ZoPointInt2d>? placesToCheckObstacle)
    {
        foreach (var piece in Pieces)
        {
            if (piece.MatchSpreadBehavior is not { } behavior)
                continue;
            behavior.OnMatchSpread(this, piece, spreadPoint, fromObstacle, matchBoard, matchTag, matchSoFar, placesToCheck, placesToCheckObstacle);
            // Leaves after the first behaviour; going on would let lower pieces add to the same
            // lists.
            return;
        }
    }

    /// <summary>Tells one new piece, or all pieces of a new group, that they stand on a board now.</summary>
    public void OnSpawned(
        LuGemPiece? spawnedPiece, LuBoard targetBoard, ZoPointInt3d targetPosition, LuMoveResults parentResult, LuGameLogic logic, int recursiveDepth)
    {
        if (spawnedPiece is not null)
        {
            // The rest of the group isn't told, since only this piece is new. The depth is passed
            // on as it came; nothing here counts or limits it.
            spawnedPiece.SpawnedBehavior?.OnSpawned(this, targetPosition, targetBoard, spawnedPiece, parentResult, logic, recursiveDepth);
            return;
        }
        // Spares groups without a listener the array copy below. Because of that copy, a piece
        // that an earlier behaviour removed still gets its call, and one that was added gets none
        // from this loop.
        if (!Pieces.Exists(piece => piece.SpawnedBehavior is not null))
            return;

        // A behaviour may add and remove pieces while the others still wait for their turn.
        foreach (var piece in Pieces.ToArray())
            piece.SpawnedBehavior?.OnSpawned(this, targetPosition, targetBoard, piece, parentResult, logic, recursiveDepth);
    }

    /// <summary>What lay beneath a piece that is gone is on top now.</summary>
    public LuMoveResults? OnRevealed(ZoPointInt3d position, LuBoard board, ref ZoRandomGenerator randomSource)
    {
        foreach (var piece in Pieces)
        {
            if (piece.RevealedBehavior is not { } behavior)
                continue;
            // Made before the behaviour runs, so the record names the piece that is on top at that
            // moment, even if a lower piece answers.
            var revealed = LuMoveResultsRevealed.GetFromPool(0f, Pieces[0], this, position);
            // The behaviour's answer goes into the record, and the caller gets the record instead
            // of the bare answer.
            revealed.AddAnswer(behavior.OnRevealed(this, position, board, piece, ref randomSource));
            return revealed;
        }
        return null;
    }
}
