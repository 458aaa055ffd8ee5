using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The maker of a chomped frog learns that it is gone.</summary>
public sealed class LuChompedBehaviorActivateLinkedGem : ILuChompedBehavior
{
    public LuMoveResults? OnChomped(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece chompedPiece) =>
        LinkedGem.TellOwnerOf(chompedPiece, board);
}
