using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>A spin may replace the gem on this reel.</summary>
public sealed class LuSpinAwayBehaviorCan : ILuCanSpinAwayBehavior
{
    public bool OnCanSpinAway(LuGemGroup ownerGroup, LuGemPiece controllingPiece) => true;
}
