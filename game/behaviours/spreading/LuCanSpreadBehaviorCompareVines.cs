using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Tougher vines add a hit to this piece. Every other kind may spread here.</summary>
public sealed class LuCanSpreadBehaviorCompareVines : ILuCanSpreadBehavior
{
    public bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource) =>
        (!spreadSource.HasTag(Tag.Vines) && !spreadSource.HasTag(Tag.VineMaker)) || SpreadStrength.Exceeds(spreadSource, controllingPiece);
}
