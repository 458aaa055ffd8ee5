using System.Linq;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using MovedReason = Lumbrel.Rules.LuMoveResultsGemGroupMoved.Reason;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>The player's two tricks, the hammer and the shifter.</summary>
public sealed partial class LuGameLogic
{
    private static readonly LuGemFilter _tileFilter = LuGemFilter.RequireTag(Tag.Tile);

    private int _hammersUsed;
    private int _shiftersUsed;

    /// <summary>Whether the hammer can hit the square. The layers below count only where the play layer is empty.</summary>
    public bool IsHammerable(ZoPointInt2d position)
        => Board.GetGemAt(position.X, position.Y, 0)?.OnCanHammer()
        ?? Board.GetGemsInSquare(position).Any(static entry => entry.Gem.OnCanHammer());

    /// <summary>Hits a square once, or as often as its pieces can take hits, depending on the configuration.</summary>
    public LuMoveResults UseHammer(ZoPointInt2d position)
    {
        int hits = LuGameConfig.Instance.GetHammersFullyMatch() ? CountHammerHits(position) : 1;
        var positions = new List<ZoPointInt2d>();
        for (int i = 0; i < hits; i++)
            positions.Add(position);

        // Without a hit nothing may be fired, in particular not the bursts that are still queued on the board.
        var results = positions.Count > 0
            ? (LuMoveResultsStateEntry)FirePowerup(positions)
            : LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.UsingHammer);
        results.Initiator = LuMoveResultsStateEntry.Reason.UsingHammer;
        SpreadTileInto(position, results);
        _hammersUsed++;
        InvalidatePotentialMatchCache();
        UpdateHintTarget();
        LevelDefinition.ProcessMoveResults(results, this);
        foreach (var result in results.GetFlattenedResultTree())
        {
            if (result is not LuMoveResultsGemPieceDamaged { DestroyedGemPiece: var piece })
                continue;
            piece.ClearTag(Tag.Damaged);
            piece.ClearTag(Tag.Hammered);
        }
        return results;
    }

    /// <summary>Moves a reel gem to another column; a gem there changes places with it.</summary>
    public LuMoveResults UseShifter(ZoPointInt2d startPosition, ZoPointInt2d endPosition)
    {
        var start = new ZoPointInt3d(startPosition.X, 0, 0);
        var end = new ZoPointInt3d(endPosition.X, 0, 0);
        var results = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.UsingShifter);
        if (Reels.GetGemAt(start) is { } shifted)
        {
            Reels.RemoveGemAt(start);
            results.AddResultingAction(LuMoveResultsGemGroupMoved.GetFromPool(0f, MovedReason.ShiftedByPlayer, start, end, shifted, 0f));
            if (Reels.GetGemAt(end) is { } displaced)
            {
                results.AddResultingAction(LuMoveResultsGemGroupMoved.GetFromPool(0f, MovedReason.DisplacedByShifter, end, start, displaced, 0f));
                Reels.InsertGemAt(displaced, start);
            }
            Reels.InsertGemAt(shifted, end);
        }
        _shiftersUsed++;
        InvalidatePotentialMatchCache();
        UpdateHintTarget();
        LevelDefinition.ProcessMoveResults(results, this);
        return results;
    }

    /// <summary>Counts the hits that use up all pieces in reach of the hammer, and marks these pieces.</summary>
    private int CountHammerHits(ZoPointInt2d position)
    {
        int hits = 0;
        foreach (var (_, gem) in Board.GetGemsInSquare(position))
        {
            var struck = gem.PositionInGroup == ZoPointInt2d.Zero
                ? gem
                : Board.GetGemAt(position.X - gem.PositionInGroup.X, position.Y - gem.PositionInGroup.Y, 0);
            for (int i = 0; i < struck?.GetPieceCount(); i++)
            {
                var piece = struck.GetPieceAt(i);
                if (piece.CanHammerBehavior?.OnCanHammer(struck, piece) == false)
                    break;
                if (piece.DamagedBehavior is null)
                    continue;
                hits += piece.ExtraHits + 1;
                piece.AddTag(Tag.Hammered);
            }
        }
        return hits;
    }

    /// <summary>Lets a tile of the board spread into a square that the hammer cleared, but not where only an obstacle broke.</summary>
    private void SpreadTileInto(ZoPointInt2d position, LuMoveResults results)
    {
        var square = new ZoPointInt3d(position.X, position.Y, 0);
        bool hasDestroyed = false;
        bool hasCleared = false;
        foreach (var result in results.GetFlattenedResultTree())
        {
            if (result is not LuMoveResultsGemPieceDestroyed destroyed || destroyed.FinalPosition != square)
                continue;
            hasDestroyed = true;
            hasCleared |= destroyed.DestroyedGemPiece.HasTag(Tag.BasicGem) || destroyed.DestroyedGemPiece.HasTag(Tag.Burst);
        }
        if (hasDestroyed && !hasCleared)
            return;
        var tile = Board.FindSquareMatchingFilter(_tileFilter, ref RandomState, searchNonZeroZ: true);
        results.AddIfAny(Board.GetGemAt(tile)?.OnSpreadFromMatch(tile, Board, [new MatchPoint(null, CoreMatch: true, position)]));
    }
}
