namespace Zorlane.Engine.Config;

/// <summary>A list whose items name themselves, so that a later layer may add, change or remove single items by key.</summary>
public class ZoOrderedSet<T> : ZoList<T> where T : ZoValue, IZoKeyedItem
{
    public ZoOrderedSet(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoOrderedSet(ZoValidator? validator) : base(validator)
    {
    }

    /// <summary>What a search by key found: an index of -1 and nothing when no item has the key.</summary>
    public readonly record struct SearchResult(int Index, T? Value)
    {
        public bool NotFound() => Index < 0;
    }

    public override ZoMergeRule DefaultMergeRule => ZoMergeRule.MergeChildren;

    public T this[string key] => GetValue(key);

    public SearchResult FindUniqueItemForKey(string key)
    {
        for (int i = 0; i < Count; i++)
        {
            if (this[i]?.GetItemKey() == key)
                return new SearchResult(i, this[i]);
        }
        return new SearchResult(-1, null);
    }

    public T GetValue(string key) =>
        FindUniqueItemForKey(key).Value ?? throw new KeyNotFoundException("No item found for key=" + key + " in ordered set=" + KeyPath);

    public T? GetValue(string key, T? defaultValue) => FindUniqueItemForKey(key).Value ?? defaultValue;

    public bool ContainsKey(string key) => !FindUniqueItemForKey(key).NotFound();

    /// <summary>An array of all items for everything, for the package's own data, or when nothing matches; else an object by item key.</summary>
    public override ZoJsonNode? Encode(ZoValueSource source)
    {
        if (source == ZoValueSource.Any || !IsFromSource(source) || MatchesSingleSource(source, ZoValueSource.AppBundle))
            return base.Encode(source);

        var members = new ZoJsonObject();
        foreach (var item in this)
        {
            if (item is { DoesExist: true } && item.Encode(source) is { } member and not ZoJsonNull)
                members.Add(item.GetItemKey() ?? "", member);
        }
        return members;
    }

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        if (node is not ZoJsonObject members)
        {
            base.DecodeInternal(node, source);
            return;
        }

        foreach (var (key, member) in members)
        {
            var (index, item) = FindUniqueItemForKey(key);
            if (member is ZoJsonNull)
            {
                if (index >= 0)
                    RemoveAtInternal(index, source);
                continue;
            }

            // A text is what the item itself is written as, also by Encode: no file's content.
            var content = member is not ZoJsonString && typeof(IZoClientConfigFilePointer).IsAssignableFrom(typeof(T))
                ? CreateReferencedFile(key, member)
                : member;
            if (item is not null)
                item.Decode(content, source);
            else
                InsertDefaultValue(Count, source, content);
        }
    }

    /// <summary>An item that refers to a file may bring the whole file with it.</summary>
    private static ZoJsonString CreateReferencedFile(string guid, ZoJsonNode content)
    {
        new ZoCreateConfigFileCommand(guid, content).CreateFile();
        return new ZoJsonString(guid);
    }

    protected override void ProcessCommand(ZoDictionary command, ZoValueSource source)
    {
        switch (command)
        {
            case ZoRemoveByKey remove:
                if (FindUniqueItemForKey(remove.ChildKey.ValueNotNull) is { Index: >= 0 } found)
                    RemoveAtInternal(found.Index, source);
                break;
            case ZoSwapOrderByKeyCommand swap:
                Swap(IndexToSwap("A", swap.ChildKeyA.ValueNotNull), IndexToSwap("B", swap.ChildKeyB.ValueNotNull));
                break;
            default:
                base.ProcessCommand(command, source);
                break;
        }
    }

    private int IndexToSwap(string which, string key) => FindUniqueItemForKey(key) is { Index: >= 0 } found
        ? found.Index
        : throw new ZoValidationException("Swap by key ChildKey" + which + "=" + key + " in object=" + KeyPath);

    public override string? DoCustomValidation()
    {
        var keys = new HashSet<string>(StringComparer.Ordinal);
        for (int i = 0; i < Count; i++)
        {
            string key = this[i]?.GetItemKey() ?? "";
            if (!keys.Add(key))
                return "Key " + key + " is not unique.  Duplicate found at index=" + i;
        }
        return base.DoCustomValidation();
    }
}
