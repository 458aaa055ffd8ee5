using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>The piece on this reel stays through every spin.</summary>
public sealed class LuSpinAwayBehaviorCant : ILuCanSpinAwayBehavior
{
    public bool OnCanSpinAway(LuGemGroup ownerGroup, LuGemPiece controllingPiece) => false;
}
