using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Finds squares where golden frogs can sit and puts new frogs there.</summary>
internal static class FrogLanding
{
    /// <summary>Whether a frog can sit on the group. Barred pieces above the first solid piece prevent it.</summary>
    public static bool IsFree(LuGemGroup group, LuTagSet barred)
    {
        foreach (var piece in group.Pieces)
        {
            var tags = piece.GetAllTags();
            if (tags.Intersect(barred).Count > 0)
                return false;
            if (tags.Contains(Tag.Opaque))
                return true;
        }
        return true;
    }

    /// <summary>Puts the maker's new frog on top of the group. The maker pauses while its frog is on the board.</summary>
    public static LuMoveResults MakeFrog(LuGemPiece maker, LuGemGroup group, ZoPointInt3d square, float delay)
    {
        var frog = LuDefinitionTableGems.Instance.MakeGem(LuDefinitionTableGems.Prototype.GoldenFrog);
        frog.ExtraHits = maker.ExtraHits;
        frog.MaxExtraHits = maker.ExtraHits;
        frog.LinkedPiece = maker;
        group.AddPiece(frog);
        maker.TimeUntilAction = FrogIsOut;
        return LuMoveResultsGemPieceCreated.GetFromPool(delay, LuMoveResultsGemPieceCreated.Reason.MadeBySpawner, square, frog, group, 0, null);
    }

    /// <summary>The counter of a maker whose frog is on the board.</summary>
    public const int FrogIsOut = -1;
}
