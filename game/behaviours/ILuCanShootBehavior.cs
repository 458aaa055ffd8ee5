using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>Whether the piece may be shot from its reel.</summary>
public interface ILuCanShootBehavior
{
    bool OnCanShoot(LuGemGroup ownerGroup, LuGemPiece controllingPiece);
}
