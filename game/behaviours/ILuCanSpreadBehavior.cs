using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>Whether ice, lava, vines or their makers may spread onto the piece.</summary>
public interface ILuCanSpreadBehavior
{
    bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource);
}
