using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>Whether the hammer may be used on the piece.</summary>
public interface ILuCanHammerBehavior
{
    bool OnCanHammer(LuGemGroup ownerGroup, LuGemPiece controllingPiece);
}
