using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>Nothing can be shot from this reel.</summary>
public sealed class LuShootBehaviorCant : ILuCanShootBehavior
{
    public bool OnCanShoot(LuGemGroup ownerGroup, LuGemPiece controllingPiece) => false;
}
