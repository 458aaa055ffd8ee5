namespace Zorlane.Engine.Core;

/// <summary>A heap that returns the smallest item first. Any thread may change it, but not while another one enumerates it.</summary>
public class PriorityQueue<T>(int size) where T : IComparable<T>
{
    private readonly Lock _syncLock = new();
    private readonly List<T> _data = new(size);

    public PriorityQueue() : this(0) { }

    public int Count => _data.Count;

    public void Enqueue(T item)
    {
        lock (_syncLock)
        {
            _data.Add(item);
            MoveUp(_data.Count - 1);
        }
    }

    public T Dequeue()
    {
        lock (_syncLock)
        {
            var first = _data[0];
            RemoveAt(0);
            return first;
        }
    }

    public T Peek() => _data[0];

    public void Remove(T item)
    {
        lock (_syncLock)
        {
            int index = _data.IndexOf(item);
            if (index >= 0)
                RemoveAt(index);
        }
    }

    public override string ToString() => string.Concat(_data.ConvertAll(item => item + " ")) + "count = " + _data.Count;

    /// <summary>Moves the last item into the gap and then to its right position.</summary>
    private void RemoveAt(int index)
    {
        int last = _data.Count - 1;
        _data[index] = _data[last];
        _data.RemoveAt(last);
        if (index < last && !MoveUp(index))
            MoveDown(index);
    }

    private bool MoveUp(int index)
    {
        int start = index;
        while (index > 0)
        {
            int parent = (index - 1) / 2;
            if (_data[index].CompareTo(_data[parent]) >= 0)
                break;
            Swap(index, parent);
            index = parent;
        }
        return index != start;
    }

    private void MoveDown(int parent)
    {
        while (true)
        {
            int child = 2 * parent + 1;
            if (child >= _data.Count)
                return;
            if (child + 1 < _data.Count && _data[child + 1].CompareTo(_data[child]) < 0)
                child++;
            if (_data[parent].CompareTo(_data[child]) <= 0)
                return;
            Swap(parent, child);
            parent = child;
        }
    }

    private void Swap(int a, int b) => (_data[a], _data[b]) = (_data[b], _data[a]);
}
