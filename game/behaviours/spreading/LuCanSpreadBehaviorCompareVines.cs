using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Gets tougher by vines that is tougher itself; lets everything else spread.</summary>
public sealed class LuCanSpreadBehaviorCompareVines : ILuCanSpreadBehavior
{
    public bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource) =>
        (!spreadSource.HasTag(Tag.Vines) && !spreadSource.HasTag(Tag.VineMaker)) || SpreadStrength.Exceeds(spreadSource, controllingPiece);
}
