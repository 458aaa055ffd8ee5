namespace Lumbrel.Rules;

/// <summary>
/// A set for a few items, stored inside its owner and free of cost while empty. Keep it in a field and never copy it.
/// </summary>
public struct LuSmallSet<T>
{
    private T[]? _items;

    public int Count { get; private set; }

    public readonly bool Contains(T item) => _items is not null && Array.IndexOf(_items, item, 0, Count) >= 0;

    /// <summary>Returns false when the item was in the set before.</summary>
    public bool Add(T item)
    {
        if (Contains(item))
            return false;
        _items ??= new T[4];
        if (Count == _items.Length)
            Array.Resize(ref _items, Count * 2);
        _items[Count++] = item;
        return true;
    }

    public void Clear()
    {
        _items = null;
        Count = 0;
    }

    public readonly LuSmallSet<T> MakeCopy() => this with { _items = (T[]?)_items?.Clone() };
}
