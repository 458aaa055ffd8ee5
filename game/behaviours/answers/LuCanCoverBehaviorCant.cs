using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>No gem may be shot onto this square.</summary>
public sealed class LuCanCoverBehaviorCant : ILuCanCoverBehavior
{
    public bool OnCanCover(LuGemGroup ownerGroup, LuGemPiece controllingPiece) => false;
}
