/*
 * Applies edit commands to the list, choosing the action by the command's runtime type. Insertions
 * and removals pass the command's source on, so the change is reported under that source and not
 * as a user's edit.
 */
namespace Zorlane.Engine.Config;

public partial class ZoList<TValue>
{
    protected override void ProcessCommand(ZoDictionary command, ZoValueSource source)
    {
        switch (command)
        {
            case ZoAddFirstCommand add:
                InsertDefaultValue(0, source, add.Content.Value);
                break;
            case ZoAddAddLastCommand add:
                // Count is the index behind the last child: with 3 children the new one goes to
                // index 3.
                InsertDefaultValue(Count, source, add.Content.Value);
                break;
            case ZoInsertAtIndexCommand insert:
                InsertDefaultValue(insert.Index, source, insert.Content.Value);
                break;
            case ZoSwapOrderByIndexCommand swap:
                Swap(swap.IndexA, swap.IndexB);
                break;
            case ZoApplyAtIndexCommand apply when IsIndex(apply.Index):
                Items[apply.Index].Decode(apply.Content.Value, source);
                break;
            // Takes the indexes that the guard above refused, such as -1 or 3 in a list of 3.
            case ZoApplyAtIndexCommand apply:
                throw new ZoValidationException("Invalid ApplyAt index " + apply.Index + " for Target=" + apply.Content.ToJsonString(0));
            case ZoRemoveFirstCommand:
                RemoveIfPresent(0, source);
                break;
            case ZoRemoveLastCommand:
                // In an empty list this index is -1, which RemoveIfPresent ignores.
                RemoveIfPresent(Count - 1, source);
                break;
            case ZoRemoveAtIndexCommand remove:
                RemoveIfPresent(remove.Index, source);
                break;
            case ZoRemoveAllCommand:
                ClearInternal(source);
                break;
            default:
                base.ProcessCommand(command, source);
                break;
        }
    }

    private bool IsIndex(int index) => index >= 0 && index < Count;

    /// <summary>
    /// Removing from a place that doesn't exist does nothing and reports nothing, whereas applying
    /// content there throws.
    /// </summary>
    private void RemoveIfPresent(int index, ZoValueSource source)
    {
        if (IsIndex(index))
            RemoveAtInternal(index, source);
    }
}
