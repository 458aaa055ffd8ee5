using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>
/// Returns the square in which the drop should look for movement instead of this one; a hole returns a square above it.
/// </summary>
public interface ILuFindOpenSquareBehavior
{
    ZoPointInt3d OnFindOpenSquare(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuBoard board, ZoPointInt3d position);
}
