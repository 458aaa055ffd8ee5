/*
 * Refuses a spread source tagged Ice or IceMaker and allows others, whatever else the group holds.
 */
using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Keeps ice out.</summary>
public sealed class LuCanSpreadBehaviorNoIce : ILuCanSpreadBehavior
{
    public bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource) =>
        !spreadSource.HasTag(Tag.Ice) && !spreadSource.HasTag(Tag.IceMaker);
}
