using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Gets tougher by ice that is tougher itself; lets everything else spread.</summary>
public sealed class LuCanSpreadBehaviorCompareIce : ILuCanSpreadBehavior
{
    public bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource) =>
        (!spreadSource.HasTag(Tag.Ice) && !spreadSource.HasTag(Tag.IceMaker)) || SpreadStrength.Exceeds(spreadSource, controllingPiece);
}
