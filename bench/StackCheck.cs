using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Bench;

/// <summary>What no board may hold between two actions, however odd its level.</summary>
internal static class StackCheck
{
    private static readonly (Tag Kind, int Layer)[] _groundLayers =
        [(Tag.FrogMaker, -1), (Tag.Chomper, -2), (Tag.Grass, -4), (Tag.Totem, -5), (Tag.Tile, -6)];

    public static void Run(LuGameLogic logic)
    {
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
        int above = int.MinValue;
        foreach (var (z, gem) in board.GetGemsInSquare(x, y))
        {
            Require(z > above, "The layers of a square are out of order.");
            Require(board.GetGemAt(x, y, z) == gem, "A square answers with another gem than it holds.");
            Require(gem.GetPieceCount() > 0, "A gem has no pieces left but stays on the board.");
            Require(seen.Add(gem), "One gem stands in two squares.");
            foreach (var piece in gem.Pieces)
            {
                Require(seen.Add(piece), $"One piece belongs to two gems: {piece.DebugIdentifier}.");
                Require(z == GetLayer(piece), $"{piece.DebugIdentifier} lies on layer {z}.");
            }
            above = z;
        }
    }

    private static int GetLayer(LuGemPiece piece) => Array.Find(_groundLayers, ground => piece.HasTag(ground.Kind)).Layer;

    private static void Require(bool isSound, string fault)
    {
        if (!isSound)
            throw new InvalidDataException(fault);
    }
}
