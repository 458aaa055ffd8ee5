/*
 * Holds the children of a list in order and keeps the tree informed when they change. Reads go
 * through Items, which stands in an empty list when there is no content. Insertions end in
 * InsertChild and removals in RemoveAtInternal or ClearInternal; these change the list first and
 * then call OnChildSourceChanged, which marks this list and the containers above it. The public
 * removal methods use UnsavedChanges as the source, while the internal ones let the caller choose.
 */
using System.Collections;
using System.Globalization;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>
/// A sequence of values of one kind, written as a JSON array. A later layer replaces the whole list unless its merge rule says
/// otherwise.
/// </summary>
public partial class ZoList<TValue> : ZoContainer<List<TValue>?>, IZoList, IEnumerable<TValue> where TValue : ZoValue
{
    /// <summary>
    /// Shared by all lists with the same TValue, so nothing may ever be added to it.
    /// </summary>
    private static readonly List<TValue> _nothing = [];

    public ZoList(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks) => SetContent([]);

    public ZoList(ZoValidator? validator) : base(validator) => SetContent([]);

    public override ZoValueNativeType NativeType => ZoValueNativeType.List;
    public override IZoList AsList => this;
    public override int Count => Items.Count;
    public override IEnumerable<ZoValue?> Children => Items;

    /// <summary>The child at an index. Setting it only exchanges the object, without a key, a source or a report.</summary>
    public TValue this[int i]
    {
        get => Items[i];
        set => Items[i] = value;
    }

    ZoValue IZoList.this[int i] => Items[i];

    /// <summary>The children for reading. A list that a layer made undefined has none.</summary>
    private List<TValue> Items => Value ?? _nothing;

    public TValue GetValue(int i)
    {
        var child = Items[i];
        ZoAssert.IsNotNull(child, "ZoList does not contain an object at index={0}", i);
        return child;
    }

    /// <summary>
    /// The default only replaces a null element. An index outside the list still throws.
    /// </summary>
    public TValue? GetValue(int i, TValue? defaultValue) => Items[i] ?? defaultValue;

    public TValue? GetDefinedValue(int i, TValue? defaultValue) => Items[i] is { IsNullOrUndefined: false } child ? child : defaultValue;

    /// <summary>The child as kind <typeparamref name="U"/>, or null if it has another kind.</summary>
    public U? GetValue<U>(int i) where U : ZoValue => Typed<U>(i, GetValue(i));

    /// <summary>
    /// A null or undefined child gives null without an assertion; only a defined child of another
    /// kind is reported.
    /// </summary>
    public U? GetDefinedValue<U>(int i) where U : ZoValue => GetDefinedValue(i, null) is { } child ? Typed<U>(i, child) : null;

    /// <summary>
    /// An index outside the list throws here instead of giving false, as it does in the other index
    /// checks below.
    /// </summary>
    public bool ContainsValue(int i) => Items[i] is not null;
    public bool ContainsValue<U>(int i) where U : ZoValue => Items[i] is U;
    public bool ContainsDefinedValue(int i) => GetDefinedValue(i, null) is not null;
    public bool ContainsDefinedValue<U>(int i) where U : ZoValue => GetDefinedValue(i, null) is U;
    public bool Contains(TValue item) => Items.Contains(item);
    public int IndexOf(TValue item) => Items.IndexOf(item);

    public void InsertChild(int index, TValue child, ZoValueSource source)
    {
        // Without content, Items would be the shared empty list, so this list needs its own before
        // anything is inserted.
        if (Value is null)
            SetContent([]);
        // Accepts 0 to Count. Any other index throws here, before the child is changed.
        Value!.Insert(index, child);
        child.SetKey(index.ToString(CultureInfo.InvariantCulture));
        child.SetSource(source);
        child.Container = this;
        // Comes last, when the child has its key, source and container. Since it defines the
        // parent, an undefined list becomes defined by its first child.
        OnChildSourceChanged(child, source, definesParent: true);
    }

    public void AddChild(TValue child, ZoValueSource source) => InsertChild(Count, child, source);

    void IZoList.InsertDefaultValue(int i, ZoValueSource source) => InsertDefaultValue(i, source, null);

    /// <summary>Inserts a new child made from JSON. Without JSON, the child gets its default and counts as changed.</summary>
    public void InsertDefaultValue(int index, ZoValueSource source, ZoJsonNode? childData)
    {
        // A JSON null counts as no data, just like a missing node.
        bool hasData = childData is not null and not ZoJsonNull;
        TValue child;
        // With ZoValue as the element type, the list doesn't fix a kind, so the factory makes the
        // child from the JSON. Otherwise the kind is known and the new child decodes the node
        // itself.
        if (typeof(TValue) == typeof(ZoValue) && hasData)
        {
            child = (TValue)ZoConfigUtils.GenericValueFactory(childData, index.ToString(CultureInfo.InvariantCulture), source);
        }
        else
        {
            child = CreateInstanceFromType<TValue>();
            if (hasData)
                child.Decode(childData, source);
        }
        InsertChild(index, child, source);
        // Must follow InsertChild, which sets the child's source and would do so after the mark if
        // the order were reversed.
        if (!hasData)
            child.MarkAsUnsaved();
    }

    public void RemoveAtInternal(int index, ZoValueSource source)
    {
        // Throws for an index outside the list, and then nothing is reported.
        Items.RemoveAt(index);
        OnChildSourceChanged(null, source, definesParent: true);
    }

    public void RemoveAt(int index) => RemoveAtInternal(index, ZoValueSource.UnsavedChanges);

    public bool Remove(TValue item)
    {
        // Finds the first match only, so a second equal item stays in the list.
        int index = IndexOf(item);
        if (index >= 0)
            RemoveAt(index);
        return index >= 0;
    }

    public void Clear() => ClearInternal(ZoValueSource.UnsavedChanges);

    public void ClearInternal(ZoValueSource source)
    {
        // An empty list reports no change, so clearing it twice marks it once.
        if (Count == 0)
            return;
        Items.Clear();
        OnChildSourceChanged(null, source, definesParent: true);
    }

    public void MoveUp(int index)
    {
        if (index > 0)
            Move(index, index - 1);
    }

    public void MoveDown(int index)
    {
        // The last child stays where it is: with 3 children, index 2 is not below 2.
        if (index < Count - 1)
            Move(index, index + 1);
    }

    public void Swap(int indexA, int indexB) => (Items[indexA], Items[indexB]) = (Items[indexB], Items[indexA]);

    public List<TValue>.Enumerator GetEnumerator() => Items.GetEnumerator();
    IEnumerator<TValue> IEnumerable<TValue>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void Move(int from, int to)
    {
        var child = Items[from];
        Items.RemoveAt(from);
        // The target index counts in the list without the child. Moving a from 0 to 1 in [a, b, c]
        // leaves [b, c] first and then gives [b, a, c]. The removal itself isn't reported, so a
        // move makes one report.
        InsertChild(to, child, ZoValueSource.UnsavedChanges);
    }

    private static U? Typed<U>(int i, ZoValue child) where U : ZoValue
    {
        if (child is U typed)
            return typed;
        ZoAssert.AssertFailed("ZoList type mismatch: Value for index={0} expected type={1}; found type={2}", i, typeof(U), child?.GetType());
        return null;
    }
}
