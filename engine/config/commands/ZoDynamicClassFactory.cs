namespace Zorlane.Engine.Config;

public static class ZoDynamicClassFactory
{
    /// <summary>The command set that a node contains for a value, or null if the node is data.</summary>
    public static ZoCommandSet? TryCreateCommandSet(ZoJsonNode? node, ZoValueSource source, ZoValue target)
    {
        if (node is not ZoJsonObject members || members[ZoDynamicClass.ClassIdKey] is not ZoJsonString { Value: ZoCommandSet.ClassIdCommandSet })
            return null;

        var commands = new ZoCommandSet();
        commands.Decode(node, source);
        if (commands.DecodeException is { } error)
            throw new ZoValidationException("Could not decode ZoCommandSet for Target=" + target.KeyPath + "; Error=" + error.Message);
        return !commands.Commands.IsEmpty
            ? commands
            : throw new ZoValidationException("Empty ZoCommandSet for Target=" + target.KeyPath);
    }
}
