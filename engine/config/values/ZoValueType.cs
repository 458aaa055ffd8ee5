namespace Zorlane.Engine.Config;

/// <summary>The base of the scalar kinds: one JSON node, one native value, merged as a whole.</summary>
public abstract class ZoValueType<T> : ZoValue<T>
{
    protected ZoValueType(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    protected ZoValueType(T defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    protected ZoValueType(ZoValidator? validator) : base(validator)
    {
    }

    protected ZoValueType(T defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override bool IsEmpty => false;

    public override ZoJsonNode? Encode(ZoValueSource source) => IsFromSource(source) ? ToNode() : null;

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source) => MergeIn(FromNode(node), source);

    protected abstract ZoJsonNode ToNode();
    protected abstract T FromNode(ZoJsonNode? node);

    /// <summary>Merges a new layer's content according to the merge rule. Content that isn't replaced also keeps its source.</summary>
    protected void MergeIn(T newValue, ZoValueSource source)
    {
        var merged = MergeInternal(newValue, out bool changed);
        if (changed)
            SetValueInternal(merged, source);
    }

    public T MergeInternal(T newValue, out bool changed)
    {
        if (!IsNullOrUndefined && !IsReadonly)
            return Merge(Value, newValue, out changed);
        changed = true;
        return newValue;
    }

    protected virtual T Merge(T currentValue, T newValue, out bool changed)
    {
        if (MergeRule == ZoMergeRule.Custom)
            return CustomMerge(currentValue, newValue, out changed);
        return ZoDouble.Merge(ToOrder(currentValue), ToOrder(newValue), MergeRule, out changed) ? newValue : currentValue;
    }

    /// <summary>The number used to compare two contents for the rules Max and Min.</summary>
    protected abstract double ToOrder(T value);

    protected virtual T CustomMerge(T currentValue, T newValue, out bool changed) =>
        throw new NotImplementedException("No custom merge rule is defined for type=" + GetType().Name);
}
