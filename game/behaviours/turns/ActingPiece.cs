using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A piece that acts between turns, with the place where it stood when the turn was over.</summary>
public abstract record ActingPiece(LuGemPiece Piece, LuBoard Board, ZoPointInt3d Position)
{
    /// <summary>The piece's group, if it still stands there: before it acts, the board may have dropped or lost it.</summary>
    public LuGemGroup? FindGroup() => Board.GetGemAt(Position) is { } group && group.FindPiece(Piece) >= 0 ? group : null;
}
