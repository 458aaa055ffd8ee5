using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Where the drop looks for movement when it looks at this square; a hole answers a square above it.</summary>
public interface ILuFindOpenSquareBehavior
{
    ZoPointInt3d OnFindOpenSquare(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuBoard board, ZoPointInt3d position);
}
