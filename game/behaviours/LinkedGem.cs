using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>The link between a piece and its owner, for example between a golden frog and its maker.</summary>
internal static class LinkedGem
{
    /// <summary>Notifies the group of the piece's owner that the piece is gone.</summary>
    public static LuMoveResults? NotifyOwner(LuGemPiece gone, LuBoard board)
    {
        if (gone.LinkedPiece is null)
            return null;

        var position = board.FindGemPiece(gone.LinkedPiece);
        return board.GetGemAt(position)?.OnLinkedGemDestroyed(board, position, gone);
    }
}
