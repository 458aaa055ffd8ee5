using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>
/// A frog maker adopts a frog that the level begins with, or makes its first one. The start of the level counts as a turn.
/// </summary>
public sealed class LuLevelStartBehaviorConfigureFrogSpawner : ILuLevelStartBehavior
{
    private static readonly LuTagSet _frogOrTappable = LuTagSet.Of(Tag.GoldenFrog, Tag.Tappable);

    public LuMoveResults? OnLevelStart(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece affectedPiece,
        ref ZoRandomGenerator randomSource)
    {
        if (affectedPiece.TimeUntilAction == FrogLanding.FrogIsOut && !LinkFrog(affectedPiece, position, board))
            affectedPiece.TimeUntilAction = affectedPiece.ResetTime;

        var square = new ZoPointInt3d(position.X, position.Y, 0);
        if (affectedPiece.TimeUntilAction == 0 && board.GetGemAt(square) is { } group && FrogLanding.IsFree(group, _frogOrTappable))
        {
            var created = FrogLanding.MakeFrog(affectedPiece, group, square, 0f);
            created.AddIfAny(PassCall(ownerGroup, position, board, affectedPiece, ref randomSource));
            return created;
        }

        if (affectedPiece.TimeUntilAction > 0)
            affectedPiece.TimeUntilAction--;
        return PassCall(ownerGroup, position, board, affectedPiece, ref randomSource);
    }

    /// <summary>Passes the start of the level on to the next piece beneath.</summary>
    public LuMoveResults? PassCall(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece affectedPiece,
        ref ZoRandomGenerator randomSource)
    {
        var below = ownerGroup.PieceBelow(affectedPiece, static piece => piece.LevelStartBehavior is not null);
        return below?.LevelStartBehavior!.OnLevelStart(ownerGroup, position, board, below, ref randomSource);
    }

    /// <summary>
    /// Links the maker to the first frog in its column that has no owner. Frogs in the top row are skipped because they are about
    /// to leave.
    /// </summary>
    private static bool LinkFrog(LuGemPiece maker, ZoPointInt3d position, LuBoard board)
    {
        for (int y = position.Y; y > 0; y--)
        {
            var frog = board.GetGemAt(position.X, y, 0)?.Pieces.Find(
                static piece => piece.HasTag(Tag.GoldenFrog) && piece.LinkedPiece is null);
            if (frog is null)
                continue;
            frog.LinkedPiece = maker;
            return true;
        }
        return false;
    }
}
