using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Tougher lava adds a hit to this piece. Every other kind may spread here.</summary>
public sealed class LuCanSpreadBehaviorCompareLava : ILuCanSpreadBehavior
{
    public bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource) =>
        (!spreadSource.HasTag(Tag.Lava) && !spreadSource.HasTag(Tag.LavaMaker)) || SpreadStrength.Exceeds(spreadSource, controllingPiece);
}
