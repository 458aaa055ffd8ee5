using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>The group may take part in a match but adds nothing to its size.</summary>
public sealed class LuMatchSizeBehaviorDontCount : ILuMatchSizeBehavior
{
    public bool OnMatchSize(LuGemGroup ownerGroup, LuGemPiece controllingPiece) => false;
}
