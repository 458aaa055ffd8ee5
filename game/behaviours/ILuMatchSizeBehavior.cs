using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>Whether the piece counts towards the size of a match, or of the burst that the match earns.</summary>
public interface ILuMatchSizeBehavior
{
    bool OnMatchSize(LuGemGroup ownerGroup, LuGemPiece controllingPiece);
}
