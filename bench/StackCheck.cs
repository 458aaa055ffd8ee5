/*
 * Walks through each square of the board and of the reels, and throws an InvalidDataException at
 * the first broken condition. The random player runs it after each action and files the message as
 * a fault.
 */
using Lumbrel.Rules;

namespace Lumbrel.Bench;

/// <summary>Checks conditions that hold for every board between two actions, however odd its level.</summary>
internal static class StackCheck
{
    public static void Run(LuGameLogic logic)
    {
        // One set for both boards, and for gems and pieces alike, so something that stands on the
        // board and in the reels at once is found, too.
        var seen = new HashSet<object>();
        foreach (var board in (ReadOnlySpan<LuBoard>)[logic.Board, logic.Reels])
        {
            for (int x = 0; x < board.Dimensions.X; x++)
            {
                for (int y = 0; y < board.Dimensions.Y; y++)
                    CheckSquare(board, x, y, seen);
            }
        }
    }

    private static void CheckSquare(LuBoard board, int x, int y, HashSet<object> seen)
    {
        // Lower than any real layer, so the first gem passes whatever its layer; after that the
        // layers must rise strictly.
        int above = int.MinValue;
        foreach (var (z, gem) in board.GetGemsInSquare(x, y))
        {
            Require(z > above, "The layers of a square are out of order.");
            Require(board.GetGemAt(x, y, z) == gem, "GetGemAt returns another gem than the square's list.");
            Require(gem.GetPieceCount() > 0, "A gem has no pieces left but stays on the board.");
            Require(seen.Add(gem), "One gem stands in two squares.");
            foreach (var piece in gem.Pieces)
            {
                Require(seen.Add(piece), $"One piece belongs to two gems: {piece.DebugIdentifier}.");
                Require(z == GetLayer(piece, z), $"{piece.DebugIdentifier} lies on layer {z}.");
            }
            above = z;
        }
    }

    /// <summary>
    /// Returns the layer where the piece belongs; the found one matters only for "ChomperStealth",
    /// which may lie on 0 or -2. Found on -1, it gets -2 and the check fails.
    /// </summary>
    private static int GetLayer(LuGemPiece piece, int found) => piece.DebugIdentifier switch
    {
        "FrogMaker" => -1,
        "Chomper" => -2,
        "ChomperStealth" when found != 0 => -2, // levels may also put it among the gems
        "Grass" => -4,
        "Totem" or "TotemTopLeft" or "TotemRemainder" => -5,
        "Tile" => -6,
        _ => 0,
    };

    private static void Require(bool isSound, string fault)
    {
        if (!isSound)
            throw new InvalidDataException(fault);
    }
}
