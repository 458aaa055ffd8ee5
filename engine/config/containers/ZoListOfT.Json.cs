namespace Zorlane.Engine.Config;

public partial class ZoList<TValue>
{
    public override ZoJsonNode? Encode(ZoValueSource source)
    {
        if (!IsFromSource(source))
            return null;

        var elements = new ZoJsonArray();
        foreach (var child in Items)
        {
            if (child is { DoesExist: true } && child.Encode(source) is { } element)
                elements.Add(element);
        }
        return elements;
    }

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        var rule = MergeRule == ZoMergeRule.Default ? DefaultMergeRule : MergeRule;
        if (rule == ZoMergeRule.Custom && DoesExist)
        {
            ZoConfigUtils.RunContainerCustomMerge(this, node, source);
            return;
        }

        // Checked first, so that a node of the wrong kind changes nothing.
        var elements = CastJsonNode<ZoJsonArray>(node);
        if (rule != ZoMergeRule.MergeChildren || Value is null)
            SetToDefault(source);
        SetSource(source);

        for (int i = 0; i < elements.Count; i++)
        {
            if (i < Count)
                Items[i].Decode(elements[i], source);
            else
                InsertDefaultValue(i, source, elements[i]);
        }
    }

    /// <summary>The default list is copied, because it must not change with the tree.</summary>
    public override void SetToDefault(ZoValueSource source) =>
        SetValueInternal(GetDefault(null) is { } defaults ? [.. defaults] : [], source);

    /// <summary>Lists are always uploaded as a whole.</summary>
    public override bool ChildRequiresUpload(ZoValue child) => RequiresUpload(dirtyOnly: true);
}
