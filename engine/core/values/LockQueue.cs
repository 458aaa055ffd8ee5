namespace Zorlane.Engine.Core;

/// <summary>A queue whose single operations may be called from any thread.</summary>
public class LockQueue<T>(int size)
{
    private readonly Lock _syncLock = new();
    private readonly Queue<T> _queue = new(size);

    public int Count
    {
        get
        {
            lock (_syncLock)
                return _queue.Count;
        }
    }

    public void Enqueue(T obj)
    {
        lock (_syncLock)
            _queue.Enqueue(obj);
    }

    public T Dequeue()
    {
        lock (_syncLock)
            return _queue.Dequeue();
    }
}
