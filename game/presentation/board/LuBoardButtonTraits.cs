using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Stores the square of a button.</summary>
public sealed class LuBoardButtonTraits : Component
{
    [FromTemplate] public int X, Y;
    [FromTemplate] public BoardType WhichBoard;

    public enum BoardType { Board, Slots }
}
