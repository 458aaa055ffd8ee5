/*
 * Fills the core squares of a match with tiles and reports them as delayed creations.
 * OnSpreadFromMatch maps the core squares to the tile layer, numbers them by their distance from
 * existing tiles, and then inserts a tile into each cleared square that has none. The rings must
 * be found before the first insertion, because new tiles would otherwise count as starting points.
 * The result is null when no tile was placed.
 */
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>
/// Tiles spread over the whole core of a match in which at least one square has a tile, in rings that start at the tiles
/// already there.
/// </summary>
public sealed class LuSpreadFromMatchBehaviorTiles : ILuSpreadFromMatchBehavior
{
    public const int TileZ = -6;
    public const float DelayMultiplier = 1.9f;

    /// <summary>
    /// 0.07 × 1.9 = 0.133 seconds, so a tile in ring 3 appears about 0.4 seconds after one in ring
    /// 0.
    /// </summary>
    private const float SecondsPerRing = 0.07f * DelayMultiplier;

    private static readonly LuTagSet _burstOrSuperwild = LuTagSet.Of(Tag.Burst, Tag.Superwild);
    private static readonly ZoPointInt3d[] _sides = [ZoPointInt3d.Down, ZoPointInt3d.Up, ZoPointInt3d.Left, ZoPointInt3d.Right];

    public LuMoveResults? OnSpreadFromMatch(LuGemGroup ownerGroup, LuGemPiece spreadingPiece, LuBoard board, ZoPointInt3d position,
        List<LuGameLogic.MatchPoint> matchArea)
    {
        var cells = CoreCells(matchArea);
        // TrueForAll also holds for an empty list, so a match without core squares ends here too.
        if (cells.TrueForAll(cell => board.GetGemAt(cell) is not null))
            return null;

        var rings = FindRings(cells, board);
        LuMoveResults spreading = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.SpreadTiles);
        foreach (var cell in cells)
        {
            // The position passed in is skipped even when it holds no tile. A square that is
            // listed twice gets one tile, since the second pass finds the first one there.
            if (cell != position && board.GetGemAt(cell) is null && IsCleared(board.GetGemAt(cell.X, cell.Y, 0)))
                spreading.AddResultingAction(PlaceTile(cell, rings.GetValueOrDefault(cell), board));
        }

        if (spreading.GetNumberOfResultingActions() == 0)
        {
            // No other result takes over this pooled entry when it is empty, so it is disposed
            // here.
            spreading.Dispose();
            return null;
        }
        LuMoveResults consequences = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.BasicGemMatchConsequences);
        consequences.AddResultingAction(spreading);
        return consequences;
    }

    /// <summary>
    /// Match positions have no layer, so TileZ is added here to address the tiles. IsCleared looks
    /// at layer 0 of the same squares instead.
    /// </summary>
    private static List<ZoPointInt3d> CoreCells(List<LuGameLogic.MatchPoint> matchArea)
    {
        var cells = new List<ZoPointInt3d>();
        foreach (var point in matchArea)
        {
            if (point.CoreMatch)
                cells.Add(new ZoPointInt3d(point.Position.X, point.Position.Y, TileZ));
        }
        return cells;
    }

    /// <summary>
    /// The number of steps through the match from each cell to the nearest tile. Cells without a path to a tile are missing.
    /// </summary>
    private static Dictionary<ZoPointInt3d, int> FindRings(List<ZoPointInt3d> cells, LuBoard board)
    {
        var rings = new Dictionary<ZoPointInt3d, int>();
        var reached = new Queue<ZoPointInt3d>();
        foreach (var cell in cells)
        {
            if (board.GetGemAt(cell) is not null && rings.TryAdd(cell, 0))
                reached.Enqueue(cell);
        }

        while (reached.TryDequeue(out var cell))
        {
            foreach (var side in _sides)
            {
                var neighbor = cell + side;
                // TryAdd refuses a square that already has a ring, and the queue works outwards,
                // so the first number found is the smallest. With a tile at one end of a row of
                // three, the squares get 0, 1 and 2.
                if (cells.Contains(neighbor) && rings.TryAdd(neighbor, rings[cell] + 1))
                    reached.Enqueue(neighbor);
            }
        }
        return rings;
    }

    /// <summary>Whether the match left the square empty, or with nothing but the burst that it earned.</summary>
    private static bool IsCleared(LuGemGroup? group) =>
        group is null || group.Pieces.TrueForAll(static piece => piece.GetAllTags().Intersect(_burstOrSuperwild).Count > 0);

    private static LuMoveResults PlaceTile(ZoPointInt3d cell, int ring, LuBoard board)
    {
        var tile = LuDefinitionTableGems.Instance.MakeGem(LuDefinitionTableGems.Prototype.Tile);
        var group = new LuGemGroup();
        group.AddPiece(tile);
        // The board changes at once; the ring only delays the reported creation.
        board.InsertGemAt(group, cell);

        var created = LuMoveResultsGemPieceCreated.GetFromPool(ring * SecondsPerRing,
            LuMoveResultsGemPieceCreated.Reason.SpreadingTiles, cell, tile, group, 0, null);
        board.AddScoreForMakingTile(created);
        return created;
    }
}
