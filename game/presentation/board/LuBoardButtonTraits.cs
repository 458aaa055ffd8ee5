using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Says which square a button stands for.</summary>
public sealed class LuBoardButtonTraits : Component
{
    [FromTemplate] public int X, Y;
    [FromTemplate] public BoardType WhichBoard;

    public enum BoardType { Board, Slots }
}
