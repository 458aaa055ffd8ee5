using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>The gem on this reel may be shot onto the board.</summary>
public sealed class LuShootBehaviorCan : ILuCanShootBehavior
{
    public bool OnCanShoot(LuGemGroup ownerGroup, LuGemPiece controllingPiece) => true;
}
