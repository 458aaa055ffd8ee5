using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>The colour that a superwild attacks, and the groups that count as targets.</summary>
internal readonly struct SuperwildColor
{
    /// <summary>Of equally common colours the first one wins.</summary>
    private static readonly (Tag Color, LuGemFilter Filter)[] _byPreference =
        Array.ConvertAll([Tag.Blue, Tag.Red, Tag.Green, Tag.Purple, Tag.Orange, Tag.Yellow],
            static (Tag color) => (color, new LuGemFilter(color, LuGemFilter.Operator.Require)));

    private readonly Tag _color;

    /// <summary>The superwild's own colour, otherwise the colour that is most common on the board now.</summary>
    public SuperwildColor(LuGemPiece superwild, LuBoard board)
    {
        foreach ((var color, _) in _byPreference)
        {
            if (superwild.HasTag(LuGemPiece.ColorToSuperwildColor(color)))
            {
                _color = color;
                return;
            }
        }

        int highest = -1;
        foreach ((var color, var filter) in _byPreference)
        {
            int count = board.CountGemGroups(filter, onlyGemLevel: false);
            if (count <= highest)
                continue;
            highest = count;
            _color = color;
        }
    }

    public bool IsTarget(LuGemGroup? group) => group is not null && group.OnIsColoredGem() && FindPiece(group) >= 0;

    /// <summary>The index of the group's first piece of the colour from the top, or -1.</summary>
    public int FindPiece(LuGemGroup group)
    {
        for (int index = 0; index < group.Pieces.Count; index++)
        {
            if (group.Pieces[index].HasTag(_color))
                return index;
        }
        return -1;
    }

    public int CountPieces(LuGemGroup group)
    {
        int count = 0;
        foreach (var piece in group.Pieces)
        {
            if (piece.HasTag(_color))
                count++;
        }
        return count;
    }
}
