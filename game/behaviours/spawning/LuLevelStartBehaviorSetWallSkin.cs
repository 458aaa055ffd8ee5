/*
 * Tags a wall at level start according to its neighbours. Each of the four sides is checked on its
 * own, so a wall with walls above and to the left gets both Top and Left. Only tags change, so
 * there are no results to return.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Marks the sides on which a wall joins another one. The marks decide the wall's look.</summary>
public sealed class LuLevelStartBehaviorSetWallSkin : ILuLevelStartBehavior
{
    private static readonly (ZoPointInt3d Side, Tag Mark)[] _sides =
    [
        (ZoPointInt3d.Up, Tag.Top), (ZoPointInt3d.Down, Tag.Bottom), (ZoPointInt3d.Left, Tag.Left), (ZoPointInt3d.Right, Tag.Right),
    ];

    public LuMoveResults? OnLevelStart(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece affectedPiece,
        ref ZoRandomGenerator randomSource)
    {
        foreach ((var side, var mark) in _sides)
        {
            if (board.GetGemAt(position + side)?.FirstWith(Tag.Wall) is not null)
                affectedPiece.AddTag(mark);
        }
        return null;
    }
}
