using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Gets tougher by lava that is tougher itself; lets everything else spread.</summary>
public sealed class LuCanSpreadBehaviorCompareLava : ILuCanSpreadBehavior
{
    public bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource) =>
        (!spreadSource.HasTag(Tag.Lava) && !spreadSource.HasTag(Tag.LavaMaker)) || SpreadStrength.Exceeds(spreadSource, controllingPiece);
}
