namespace Zorlane.Engine.Core;

/// <summary>A list whose single operations may be called from any thread.</summary>
public class LockList<T>(int size)
{
    private readonly Lock _syncLock = new();
    private readonly List<T> _list = new(size);

    public int Count
    {
        get
        {
            lock (_syncLock)
                return _list.Count;
        }
    }

    public void Add(T obj)
    {
        lock (_syncLock)
            _list.Add(obj);
    }

    public bool Remove(T obj)
    {
        lock (_syncLock)
            return _list.Remove(obj);
    }
}
