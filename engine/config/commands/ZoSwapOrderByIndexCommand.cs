/*
 * Names two list positions to exchange; code sets both through the constructor with arguments,
 * while the one without leaves them to be filled later.
 */
namespace Zorlane.Engine.Config;

/// <summary>Swaps two elements of a list.</summary>
public sealed class ZoSwapOrderByIndexCommand : ZoCommand
{
    public readonly ZoReadonlyInt IndexA = new(ZoValidityChecks.Positive);
    public readonly ZoReadonlyInt IndexB = new(ZoValidityChecks.Positive);

    public ZoSwapOrderByIndexCommand()
    {
    }

    public ZoSwapOrderByIndexCommand(int indexA, int indexB)
    {
        IndexA.SetDefault(indexA, applyNow: true);
        IndexB.SetDefault(indexB, applyNow: true);
    }
}
