using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>Whether a gem may be shot onto the piece.</summary>
public interface ILuCanCoverBehavior
{
    bool OnCanCover(LuGemGroup ownerGroup, LuGemPiece controllingPiece);
}
