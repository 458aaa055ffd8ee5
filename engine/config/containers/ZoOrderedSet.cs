namespace Zorlane.Engine.Config;

/// <summary>A list whose items provide their own keys, so that a later layer can add, change or remove single items by key.</summary>
public class ZoOrderedSet<T> : ZoList<T> where T : ZoValue, IZoKeyedItem
{
    public ZoOrderedSet(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoOrderedSet(ZoValidator? validator) : base(validator)
    {
    }

    /// <summary>The result of a search by key: index -1 and null if no item has the key.</summary>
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

    /// <summary>
    /// Returns an array of all items if everything or the package's own data is encoded, or if no item matches. Otherwise returns
    /// an object with the items by key.
    /// </summary>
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

            // A text is the item's own written form, as Encode writes it, and not a file's content.
            var content = member is not ZoJsonString && typeof(IZoClientConfigFilePointer).IsAssignableFrom(typeof(T))
                ? CreateReferencedFile(key, member)
                : member;
            if (item is not null)
                item.Decode(content, source);
            else
                InsertDefaultValue(Count, source, content);
        }
    }

    /// <summary>An item that refers to a file may contain the whole file.</summary>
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
