using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

public sealed partial class LuBoard
{
    private List<GemOrder> _pendingOrders = [];

    /// <summary>Where a group stands; the first square of a big object. No square when it isn't here.</summary>
    public ZoPointInt3d FindGem(LuGemGroup gem) => throw new NotImplementedException();

    /// <summary>Where the group that holds a piece stands.</summary>
    public ZoPointInt3d FindGemPiece(LuGemPiece gemPiece) => throw new NotImplementedException();

    /// <summary>How many groups pass, gems that are ordered and made already included.</summary>
    public int CountGemGroups(LuGemFilter filter, bool onlyGemLevel) => throw new NotImplementedException();

    /// <summary>Draws one of the squares that pass; no square when there is none.</summary>
    public ZoPointInt3d FindSquareMatchingFilter(LuGemFilter filter, ref ZoRandomGenerator randomSource, bool searchNonZeroZ) => throw new NotImplementedException();

    /// <summary>Asks for a gem from the mixes at a position; a maker's square is its origin.</summary>
    public void OrderGem(ZoPointInt3d position, ZoPointInt3d origin, List<string> mixNames) => throw new NotImplementedException();

    public List<GemOrder> GetGemOrders() => _pendingOrders;

    /// <summary>Forgets the orders; who holds the old list keeps it.</summary>
    public void DoneWithGemOrders() => _pendingOrders = [];

    public bool HasOrderFor(ZoPointInt3d position) => throw new NotImplementedException();

    /// <summary>Lets the lowest piece of every column react to the bottom; nothing when none does.</summary>
    public LuMoveResults? TriggerAtBottomBehaviors(ref ZoRandomGenerator randomSource) => throw new NotImplementedException();

    /// <summary>Tells every layer of a square that something was matched in it.</summary>
    public void TriggerMatchInSquareBehaviors(
        ZoPointInt3d pos, LuMoveResults parentResult, LuGemPiece? triggeringPiece, ref ZoRandomGenerator randomSource) => throw new NotImplementedException();

    /// <summary>Everything that draws from the same mixes shares an order.</summary>
    public readonly record struct GemOrder(List<string> MixNames, LuGemOrderForm Form);
}
