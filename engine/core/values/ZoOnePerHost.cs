using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>
/// Keeps one object for the whole run, created on first use under a lock. A run lasts as long as its host. Another host in the
/// same process, as in tests, starts with a new object.
/// </summary>
public sealed class ZoOnePerHost<T>(Func<T> create) where T : class
{
    private readonly Lock _syncRoot = new();
    private volatile Entry? _entry;

    public T Instance
    {
        get
        {
            var host = GameHost.CurrentIfAny;
            var entry = _entry;
            if (entry is null || entry.Host != host)
            {
                lock (_syncRoot)
                {
                    entry = _entry;
                    if (entry is null || entry.Host != host)
                        _entry = entry = new Entry(host, create());
                }
            }
            return entry.Instance;
        }
    }

    private sealed record Entry(GameHost? Host, T Instance);
}
