namespace Zorlane.Engine.Config;

/// <summary>Removes a child of a dictionary or an item of an ordered set, if the key exists.</summary>
public sealed class ZoRemoveByKey : ZoCommand
{
    public readonly ZoReadOnlyString ChildKey = new(ZoValidityChecks.NotEmpty);

    public ZoRemoveByKey()
    {
    }

    public ZoRemoveByKey(string childKey)
    {
        ChildKey.SetDefault(childKey, applyNow: true);
    }
}
