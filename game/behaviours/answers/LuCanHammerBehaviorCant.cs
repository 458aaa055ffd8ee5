using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>The hammer may not strike this square.</summary>
public sealed class LuCanHammerBehaviorCant : ILuCanHammerBehavior
{
    public bool OnCanHammer(LuGemGroup ownerGroup, LuGemPiece controllingPiece) => false;
}
