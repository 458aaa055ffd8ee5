/*
 * Decides whether one entry of a view table applies to a piece, and carries the template and names
 * that the table then returns. LuConfigViewTable asks its entries in order through Matches, so a
 * narrow entry must stand before a broad one. Its name lookup asks about cell (0, 0) of a 1 by 1
 * group, so an entry for other cells or another size never supplies a name.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>The template and the name of one kind of piece.</summary>
public sealed class LuConfigViewTableEntry : ZoDictionary
{
    public readonly ZoReadOnlyString Class = new(ZoValidityChecks.NotEmpty);
    public readonly ZoReadOnlyString Name = new(ZoValidityChecks.NotEmpty);
    public readonly ZoReadOnlyString PluralName = new(ZoValidityChecks.NotEmpty);
    [AutoFoldout] public readonly ZoList<ZoStringBackedEnum<LuGemPiece.Tag>> RequiredTags = new(ZoValidityChecks.Optional);
    [AutoFoldout] public readonly ZoList<ZoStringBackedEnum<LuGemPiece.Tag>> ForbiddenTags = new(ZoValidityChecks.Optional);
    /// <summary>
    /// True limits the entry to cell (0, 0), false to the other cells. No single entry covers both.
    /// </summary>
    public readonly ZoReadOnlyBool TopLeftCorner = new(true);
    public readonly ZoReadonlyInt DimensionsX = new(0);
    public readonly ZoReadonlyInt DimensionsY = new(0);
    public readonly ZoPrefabAsset Prefab = new(ZoValidityChecks.NotEmpty);

    public override string GetSummaryString() => Name.Value ?? "";

    /// <summary>Whether the entry applies to this piece at this cell of a group of this size. Dimensions of 0 match any size.</summary>
    public bool Matches(LuGemPiece piece, ZoPointInt2d position, ZoPointInt2d size)
    {
        bool isTopLeft = position.X == 0 && position.Y == 0;
        if (isTopLeft != TopLeftCorner)
            return false;
        // The size is ignored only while both dimensions are 0. An entry of 2 by 3 rejects a group
        // of 3 by 2.
        if ((DimensionsX != 0 || DimensionsY != 0) && (size.X != DimensionsX || size.Y != DimensionsY))
            return false;
        // A piece needs all required tags and none of the forbidden ones, so two empty lists
        // accept it.
        foreach (var tag in RequiredTags)
        {
            if (!piece.HasTag(tag))
                return false;
        }
        foreach (var tag in ForbiddenTags)
        {
            if (piece.HasTag(tag))
                return false;
        }
        return true;
    }
}
