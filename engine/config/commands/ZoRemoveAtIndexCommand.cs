namespace Zorlane.Engine.Config;

/// <summary>Removes an element of a list, if the index exists.</summary>
public sealed class ZoRemoveAtIndexCommand : ZoCommand
{
    public readonly ZoReadonlyInt Index = new(ZoValidityChecks.NotEmpty);

    public ZoRemoveAtIndexCommand()
    {
    }

    public ZoRemoveAtIndexCommand(int index)
    {
        Index.SetDefault(index, applyNow: true);
    }
}
