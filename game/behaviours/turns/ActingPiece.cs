using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A piece that acts between turns, with its position at the end of the turn.</summary>
public abstract record ActingPiece(LuGemPiece Piece, LuBoard Board, ZoPointInt3d Position)
{
    /// <summary>The piece's group, or null if the piece has fallen or was destroyed since the end of the turn.</summary>
    public LuGemGroup? FindGroup() => Board.GetGemAt(Position) is { } group && group.FindPiece(Piece) >= 0 ? group : null;
}
