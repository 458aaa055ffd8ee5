namespace Zorlane.Engine.Config;

public partial class ZoDictionary<TValue>
{
    /// <summary>The member that contains the upload marks in a saved file.</summary>
    public const string SyncMetadataKey = "_sync";

    /// <summary>Keys of the children that changed since the last upload, in a synchronised tree.</summary>
    private HashSet<string>? _childRequiresUpload;

    private HashSet<string>? _skipEncode;

    /// <summary>Skips a child in the next encoding only.</summary>
    public void SetSkipEncode(ZoValue child) => (_skipEncode ??= []).Add(child.Key);

    public bool ShouldSkipEncode(string key) => _skipEncode?.Contains(key) ?? false;

    public void ClearSkipEncode() => _skipEncode = null;

    public override ZoJsonNode? Encode(ZoValueSource source)
    {
        var members = source == ZoValueSource.SyncExplicitlyDisabled || IsFromSource(source) ? EncodeChildren(source) : null;
        ClearSkipEncode();
        return members;
    }

    private ZoJsonObject EncodeChildren(ZoValueSource source)
    {
        var members = new ZoJsonObject();
        foreach (var (key, child) in Table)
        {
            if (child.DoesExist && !ShouldSkipEncode(key) && child.Encode(source) is { } member)
                members.Add(key, member);
        }

        if (_childRequiresUpload is not null && SyncEnabled)
        {
            // A saved file, a copy or a log text leaves the changes still to be uploaded.
            if (EncodingForUpload(source))
                _childRequiresUpload = null;
            else
                members.Add(SyncMetadataKey, EncodeUploadMarks(_childRequiresUpload));
        }
        return members;
    }

    private static ZoJsonObject EncodeUploadMarks(HashSet<string> keys)
    {
        var marks = new ZoJsonObject();
        foreach (string key in keys)
            marks.Add(key, new ZoJsonBool(true));
        return marks;
    }

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        if (DoesExist && MergeRule == ZoMergeRule.Custom)
        {
            ZoConfigUtils.RunContainerCustomMerge(this, node, source);
            return;
        }

        // Checked first, so that a node of the wrong kind changes nothing.
        var members = CastJsonNode<ZoJsonObject>(node);
        if (MergeRule == ZoMergeRule.Replace)
            PrepareForReplaceOnDecode(source);
        EnsureTable();
        SetSource(source);

        bool hasUploadMarks = false;
        foreach (var (key, member) in members)
        {
            if (key == SyncMetadataKey && SyncEnabled)
                hasUploadMarks |= DecodeUploadMarks(CastJsonNode<ZoJsonObject>(member));
            else
                DecodeChild(key, member, source);
        }
        if (hasUploadMarks)
            OnChildSourceChanged(null, ZoValueSource.RequiresUpload, definesParent: true);
    }

    private bool DecodeUploadMarks(ZoJsonObject marks)
    {
        foreach (var (key, _) in marks)
            (_childRequiresUpload ??= []).Add(key);
        return marks.Count > 0;
    }

    private void DecodeChild(string key, ZoJsonNode node, ZoValueSource source)
    {
        if (Table.TryGetValue(key, out var child))
        {
            child.Decode(node, source);
            return;
        }

        if (typeof(TValue) == typeof(ZoValue))
        {
            child = (TValue)ZoConfigUtils.GenericValueFactory(node, key, source);
        }
        else
        {
            child = CreateInstanceFromType<TValue>();
            child.SetKey(key);
            child.Decode(node, source);
        }
        Add(key, child, source, definesParent: true);
    }

    protected override void ProcessCommand(ZoDictionary command, ZoValueSource source)
    {
        switch (command)
        {
            case ZoRemoveByKey remove:
                Remove(remove.ChildKey.ValueNotNull);
                break;
            case ZoRemoveAllCommand:
                RemoveAll();
                break;
            default:
                base.ProcessCommand(command, source);
                break;
        }
    }

    public override void SetToDefault(ZoValueSource source) => Reset(source, setFieldsToDefault: true);

    /// <summary>Removes all children that aren't fields, before a layer that replaces the dictionary is decoded into it.</summary>
    protected virtual void PrepareForReplaceOnDecode(ZoValueSource source) => Reset(source, setFieldsToDefault: false);

    private void Reset(ZoValueSource source, bool setFieldsToDefault)
    {
        // Copied, because the default itself must not change with the tree.
        SetValueInternal(GetDefault(null) is { } defaults ? new ZoTable<TValue>(defaults) : null, source);
        AutoAddFields(setFieldsToDefault, source);
    }

    public override void OnChildSourceChanged(ZoValue? child, ZoValueSource source, bool definesParent)
    {
        if ((source & ZoValueSource.UnsavedChanges) != 0 && child is not null && SyncEnabled)
            (_childRequiresUpload ??= []).Add(child.Key);
        // A null layer removed the children. A field that is set afterwards needs its table again.
        if (definesParent)
            EnsureTable();
        base.OnChildSourceChanged(child, source, definesParent);
    }

    public override bool ChildRequiresUpload(ZoValue child) => _childRequiresUpload is not null && SyncEnabled && _childRequiresUpload.Contains(child.Key);
}
