using System.Collections;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>
/// A table from keys to values of one kind. A record is a class derived from <see cref="ZoDictionary"/>. Its value fields are its
/// children, each with the field's name as its key, so a JSON object with these members fills the record.
/// </summary>
public partial class ZoDictionary<TValue> : ZoContainer<ZoTable<TValue>?>, IZoDictionary, IZoRecord,
    IEnumerable<KeyValuePair<string, TValue>> where TValue : ZoValue
{
    private static readonly ZoTable<TValue> _nothing = new();

    public ZoDictionary(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks) => AutoAddFields(setToDefault: false, ZoValueSource.Any);

    public ZoDictionary(ZoValidator? validator) : base(validator) => AutoAddFields(setToDefault: false, ZoValueSource.Any);

    public override ZoMergeRule DefaultMergeRule => ZoMergeRule.MergeChildren;
    public override ZoValueNativeType NativeType => ZoValueNativeType.Dictionary;
    public override IZoDictionary AsDictionary => this;

    public override int Count => Table.Count;
    public ArraySegment<string> Keys => Table.Keys;
    public ArraySegment<TValue> Values => Table.Values;
    IEnumerable<string> IZoDictionary.Keys => Table.Keys;
    public override IEnumerable<ZoValue?> Children => Table.Values;

    /// <summary>The child with this key. Throws if there is none. Setting it marks the change as unsaved.</summary>
    public TValue this[string key]
    {
        get => Table[key];
        set => Set(key, value, ZoValueSource.UnsavedChanges, definesParent: true);
    }

    ZoValue IZoDictionary.this[string key]
    {
        get => Table[key];
        set => Set(key, (TValue)value, ZoValueSource.Undefined, definesParent: true);
    }

    bool IZoDictionary.IgnoreSyncMetadata
    {
        get => false;
        set { }
    }

    /// <summary>The children for reading. A dictionary that a layer made undefined has none.</summary>
    private ZoTable<TValue> Table => Value ?? _nothing;

    public bool ContainsKey(string key) => Table.ContainsKey(key);
    public bool ContainsValue(string key) => Table.ContainsKey(key);
    public bool ContainsValue<U>(string key) where U : ZoValue => GetValue(key, null) is U;
    public bool ContainsDefinedValue(string key) => GetDefinedValue(key) is not null;
    public bool ContainsDefinedValue<U>(string key) where U : ZoValue => GetDefinedValue(key) is U;

    public TValue? GetValue(string key)
    {
        var child = GetValue(key, null);
        ZoAssert.IsNotNull(child, "ZoDictionary does not contain key={0}", key);
        return child;
    }

    public TValue? GetValue(string key, TValue? defaultValue) => Table.TryGetValue(key, out var child) ? child : defaultValue;

    public TValue? GetDefinedValue(string key) => GetValue(key, null) is { IsNullOrUndefined: false } child ? child : null;

    /// <summary>The child as kind <typeparamref name="U"/>, or null if it has another kind. Throws for a missing key.</summary>
    public U? GetValue<U>(string key) where U : ZoValue
    {
        ZoValue child = Table[key];
        if (child is U typed)
            return typed;
        ZoAssert.AssertFailed("ZoDictionary type mismatch: Value for key={0} expected type={1}; found type={2}", key, typeof(U), child.GetType());
        return null;
    }

    public U? GetValue<U>(string key, U? defaultValue) where U : ZoValue => GetValue(key, null) as ZoValue as U ?? defaultValue;

    public U? GetDefinedValue<U>(string key) where U : ZoValue => GetValue<U>(key, null) is { IsNullOrUndefined: false } child ? child : null;

    public void Add(string key, TValue value, ZoValueSource source, bool definesParent)
    {
        ZoAssert.IsNotNull(key);
        ZoAssert.IsNotNull(value);
        if (Table.ContainsKey(key))
            throw new ArgumentException("Cannot add value for existing key " + key);
        if (AddChildInternal(key, value))
            OnChildSourceChanged(value, source, definesParent);
    }

    /// <summary>Sets or replaces the value of a key. Null removes the present value.</summary>
    public void Set(string key, TValue? value, ZoValueSource source, bool definesParent)
    {
        bool removed = Table.ContainsKey(key);
        if (value is not null)
            removed |= AddChildInternal(key, value);
        else if (removed)
            Table.Remove(key);

        if (removed)
            OnChildSourceChanged(value, source, definesParent);
    }

    public void Remove(string key) => Set(key, null, ZoValueSource.UnsavedChanges, definesParent: true);

    public void RemoveAll()
    {
        if (Count == 0)
            return;
        Value!.Clear();
        OnChildSourceChanged(null, ZoValueSource.UnsavedChanges, definesParent: true);
    }

    public void InsertDefaultValue(string key, ZoValueSource source)
    {
        var child = CreateInstanceFromType<TValue>();
        Add(key, child, source, definesParent: true);
        child.MarkAsUnsaved();
    }

    void IZoDictionary.HideChildInInspector(string childKey)
    {
    }

    bool IZoDictionary.ShouldHideChildInInspector(string childKey) => false;

    public ZoTable<TValue>.Enumerator GetEnumerator() => Table.GetEnumerator();
    IEnumerator<KeyValuePair<string, TValue>> IEnumerable<KeyValuePair<string, TValue>>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Adds a child without reporting it. Returns whether the child is defined.</summary>
    protected bool AddChildInternal(string key, TValue value)
    {
        EnsureTable()[key] = value;
        value.SetKey(key);
        value.Container = this;
        return value.DoesExist;
    }
}
