using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Zorlane.Engine.Config;

/// <summary>
/// A table with text keys that keeps the order of its entries. Configuration consists of thousands of small tables, so a small
/// one is two arrays searched from the front. Only a larger one also gets a hash table. An iteration sees the entries that
/// existed at its beginning, whatever is added or removed meanwhile.
/// </summary>
public sealed class ZoTable<T> : IEnumerable<KeyValuePair<string, T>> where T : class
{
    private const int LargestWithoutHashes = 16;

    private string[] _keys;
    private T[] _values;
    private Dictionary<string, int>? _places;

    public ZoTable(int capacity = 0)
    {
        _keys = capacity == 0 ? [] : new string[capacity];
        _values = capacity == 0 ? [] : new T[capacity];
    }

    public ZoTable(ZoTable<T> original)
    {
        Count = original.Count;
        _keys = [.. original.Keys];
        _values = [.. original.Values];
    }

    public int Count { get; private set; }
    public ArraySegment<string> Keys => new(_keys, 0, Count);
    public ArraySegment<T> Values => new(_values, 0, Count);

    /// <summary>The entry with this key. Throws if there is none. Setting an existing entry keeps its position.</summary>
    public T this[string key]
    {
        get => Find(key) is >= 0 and var place ? _values[place] : throw new KeyNotFoundException("Missing value for key=" + key);
        set
        {
            int place = Find(key);
            if (place >= 0)
                _values[place] = value;
            else
                Append(key, value);
        }
    }

    public bool ContainsKey(string key) => Find(key) >= 0;

    public bool TryGetValue(string key, [NotNullWhen(true)] out T? value)
    {
        int place = Find(key);
        value = place >= 0 ? _values[place] : null;
        return place >= 0;
    }

    /// <summary>Adds an entry whose key isn't in the table yet.</summary>
    internal void Append(string key, T value)
    {
        if (Count == _keys.Length)
        {
            int capacity = Math.Max(4, Count * 2);
            Array.Resize(ref _keys, capacity);
            Array.Resize(ref _values, capacity);
        }
        _keys[Count] = key;
        _values[Count] = value;
        _places?.Add(key, Count);
        Count++;
    }

    public bool Remove(string key)
    {
        int place = Find(key);
        if (place < 0)
            return false;
        _keys = [.. Keys[..place], .. Keys[(place + 1)..]];
        _values = [.. Values[..place], .. Values[(place + 1)..]];
        Count--;
        _places = null;
        return true;
    }

    public void Clear()
    {
        Count = 0;
        (_keys, _values, _places) = ([], [], null);
    }

    public Enumerator GetEnumerator() => new(_keys, _values, Count);
    IEnumerator<KeyValuePair<string, T>> IEnumerable<KeyValuePair<string, T>>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private int Find(string key)
    {
        if (Count > LargestWithoutHashes)
            return (_places ??= FindPlaces()).TryGetValue(key, out int known) ? known : -1;

        for (int place = 0; place < Count; place++)
        {
            if (_keys[place] == key)
                return place;
        }
        return -1;
    }

    private Dictionary<string, int> FindPlaces()
    {
        var places = new Dictionary<string, int>(Count, StringComparer.Ordinal);
        for (int place = 0; place < Count; place++)
            places.Add(_keys[place], place);
        return places;
    }

    public struct Enumerator(string[] keys, T[] values, int count) : IEnumerator<KeyValuePair<string, T>>
    {
        private int _place = -1;

        public readonly KeyValuePair<string, T> Current => new(keys[_place], values[_place]);
        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => ++_place < count;
        public void Reset() => _place = -1;

        public readonly void Dispose()
        {
        }
    }
}
