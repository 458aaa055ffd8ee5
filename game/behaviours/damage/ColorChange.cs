using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>A vault shows another colour after each hit until it opens; the vaults differ in how they choose it.</summary>
public abstract class ColorChange : ILuDamagedBehavior
{
    public LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        ref ZoRandomGenerator randomSource)
    {
        int hits = damagedPiece.ExtraHits;
        if (hits <= 0)
            return ownerGroup.OnFullyMatched(position, board, ref randomSource);

        var initialTags = damagedPiece.GetAllTags();
        if (ChooseColor(damagedPiece, ref randomSource) is { } color)
            damagedPiece.AddTag(color);

        damagedPiece.ExtraHits = hits - 1;
        return LuMoveResultsGemPieceDamaged.GetFromPool(0f, hits, hits - 1, position, damagedPiece, ownerGroup,
            initialTags, damagedPiece.GetAllTags());
    }

    /// <summary>The colour after this hit; none keeps the present one.</summary>
    protected abstract Tag? ChooseColor(LuGemPiece vault, ref ZoRandomGenerator randomSource);
}
