/*
 * Refuses a spread source tagged Vines or VineMaker and allows others, whatever else the group
 * holds.
 */
using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Keeps vines out.</summary>
public sealed class LuCanSpreadBehaviorNoVines : ILuCanSpreadBehavior
{
    public bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource) =>
        !spreadSource.HasTag(Tag.Vines) && !spreadSource.HasTag(Tag.VineMaker);
}
