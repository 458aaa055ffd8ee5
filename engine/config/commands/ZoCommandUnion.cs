/*
 * Wraps a command together with the id that names it in files; ZoCommandSet stores its entries in
 * this form. A new kind of command needs a row in the table, from which the base class gets its
 * types and ids. Wrapping a command in code finds the id by type and throws if the type has no
 * row.
 */
namespace Zorlane.Engine.Config;

/// <summary>One command of a set. The table contains the names of the commands in files.</summary>
public sealed class ZoCommandUnion : ZoUnion<ZoCommand>, IZoCommand
{
    private static readonly (string Id, Type Type)[] _commands =
    [
        ("SetMergeRule", typeof(ZoSetMergeRuleCommand)),
        ("CreateConfigFile", typeof(ZoCreateConfigFileCommand)),
        ("ApplyValue", typeof(ZoApplyValueCommand)),
        ("AddFirst", typeof(ZoAddFirstCommand)),
        ("AddLast", typeof(ZoAddAddLastCommand)),
        ("InsertAtIndex", typeof(ZoInsertAtIndexCommand)),
        ("SwapOrderByIndex", typeof(ZoSwapOrderByIndexCommand)),
        ("SwapOrderByKey", typeof(ZoSwapOrderByKeyCommand)),
        ("ApplyAtIndex", typeof(ZoApplyAtIndexCommand)),
        ("RemoveFirst", typeof(ZoRemoveFirstCommand)),
        ("RemoveLast", typeof(ZoRemoveLastCommand)),
        ("RemoveAtIndex", typeof(ZoRemoveAtIndexCommand)),
        ("RemoveByKey", typeof(ZoRemoveByKey)),
        ("RemoveAll", typeof(ZoRemoveAllCommand)),
        ("IfBuildNumber", typeof(ZoIfBuildNumberCommand)),
    ];

    /// <summary>
    /// Static fields are initialized in textual order, so both arrays must stay below the table.
    /// The same index means the same command in each.
    /// </summary>
    private static readonly string[] _ids = Array.ConvertAll(_commands, command => command.Id);
    private static readonly Type[] _types = Array.ConvertAll(_commands, command => command.Type);

    public ZoCommandUnion() : base(_types, _ids)
    {
    }

    public ZoCommandUnion(ZoCommand command) : this()
    {
        // A ZoAddAddLastCommand, for example, gets the id "AddLast".
        string id = IdForType(command.GetType()) ?? throw new ArgumentException("Invalid command type=" + command.GetType().Name);
        ValueTypeId.SetValueInternal(id, ZoValueSource.CodeDefault);
        SetValueInternal(command, ZoValueSource.CodeDefault);
    }

    public override bool IsReadonly => true;
}
