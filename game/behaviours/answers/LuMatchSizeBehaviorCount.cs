using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>The group counts towards the size of a match.</summary>
public sealed class LuMatchSizeBehaviorCount : ILuMatchSizeBehavior
{
    public bool OnMatchSize(LuGemGroup ownerGroup, LuGemPiece controllingPiece) => true;
}
