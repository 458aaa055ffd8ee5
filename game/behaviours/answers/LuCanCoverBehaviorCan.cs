using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>A gem may be shot onto this square.</summary>
public sealed class LuCanCoverBehaviorCan : ILuCanCoverBehavior
{
    public bool OnCanCover(LuGemGroup ownerGroup, LuGemPiece controllingPiece) => true;
}
