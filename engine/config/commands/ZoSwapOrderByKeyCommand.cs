/*
 * Names two items by key rather than by position, so the command doesn't depend on where they
 * currently stand in the ordered set.
 */
namespace Zorlane.Engine.Config;

/// <summary>Swaps two items of an ordered set.</summary>
public sealed class ZoSwapOrderByKeyCommand : ZoCommand
{
    public readonly ZoReadOnlyString ChildKeyA = new(ZoValidityChecks.NotEmpty);
    public readonly ZoReadOnlyString ChildKeyB = new(ZoValidityChecks.NotEmpty);

    public ZoSwapOrderByKeyCommand()
    {
    }

    public ZoSwapOrderByKeyCommand(string childKeyA, string childKeyB)
    {
        ChildKeyA.SetDefault(childKeyA, applyNow: true);
        ChildKeyB.SetDefault(childKeyB, applyNow: true);
    }
}
