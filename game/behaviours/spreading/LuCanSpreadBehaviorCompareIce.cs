using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Tougher ice adds a hit to this piece. Every other kind may spread here.</summary>
public sealed class LuCanSpreadBehaviorCompareIce : ILuCanSpreadBehavior
{
    public bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource) =>
        (!spreadSource.HasTag(Tag.Ice) && !spreadSource.HasTag(Tag.IceMaker)) || SpreadStrength.Exceeds(spreadSource, controllingPiece);
}
