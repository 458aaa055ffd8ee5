using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Notifies the maker of a chomped frog, which can then make a new one.</summary>
public sealed class LuChompedBehaviorActivateLinkedGem : ILuChompedBehavior
{
    public LuMoveResults? OnChomped(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece chompedPiece) =>
        LinkedGem.NotifyOwner(chompedPiece, board);
}
