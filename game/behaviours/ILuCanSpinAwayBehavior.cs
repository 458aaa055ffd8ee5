using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>Whether a spin may replace the piece on its reel.</summary>
public interface ILuCanSpinAwayBehavior
{
    bool OnCanSpinAway(LuGemGroup ownerGroup, LuGemPiece controllingPiece);
}
