using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>The hammer may strike this square.</summary>
public sealed class LuCanHammerBehaviorCan : ILuCanHammerBehavior
{
    public bool OnCanHammer(LuGemGroup ownerGroup, LuGemPiece controllingPiece) => true;
}
