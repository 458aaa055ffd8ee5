using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Shared checks of the match-spread behaviours on a growing match.</summary>
internal static class MatchArea
{
    /// <summary>The order in which a match checks its neighbours.</summary>
    public static readonly ZoPointInt2d[] Sides = [ZoPointInt2d.Up, ZoPointInt2d.Down, ZoPointInt2d.Right, ZoPointInt2d.Left];

    public static bool IsColor(LuGemPiece piece, Tag matchTag) =>
        matchTag != Tag.Colorless && (piece.HasTag(matchTag) || piece.HasTag(Tag.Wild));

    /// <summary>Whether the match may still grow to the square. Empty squares count as one and the same group.</summary>
    public static bool CanGrowTo(ZoPointInt2d square, LuBoard board, List<LuGameLogic.MatchPoint> matchSoFar)
    {
        bool isOnBoard = square.X >= 0 && square.Y >= 0 && square.X < board.Dimensions.X && square.Y < board.Dimensions.Y;
        return isOnBoard && !Holds(matchSoFar, board.GetGemAt(square.X, square.Y, 0));
    }

    public static bool Holds(List<LuGameLogic.MatchPoint> match, LuGemGroup? group)
    {
        foreach (var point in match)
        {
            if (point.GemGroup == group)
                return true;
        }
        return false;
    }
}
