/*
 * Refuses sources tagged Vines or VineMaker, then passes the question to a piece below that has a
 * spread rule of its own. If there is no such piece, spreading is allowed.
 */
using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Keeps vines out and leaves every other decision to the piece beneath.</summary>
public sealed class LuCanSpreadBehaviorNoVinesCheckBelow : ILuCanSpreadBehavior
{
    public bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource)
    {
        if (spreadSource.HasTag(Tag.Vines) || spreadSource.HasTag(Tag.VineMaker))
            return false;

        var below = ownerGroup.PieceBelow(controllingPiece, static piece => piece.CanSpreadBehavior is not null);
        return below?.CanSpreadBehavior!.OnCanSpread(ownerGroup, below, spreadSource) ?? true;
    }
}
