namespace Zorlane.Host;

/// <summary>
/// The enabled components that override one of the hooks that are called per frame, oldest first.
/// Components may be added and removed while the hook is called.
/// </summary>
internal sealed class HookList(GameHost host, string hook, Action<Component> call)
{
    private readonly List<(int Id, Component? Component)> _items = [];
    private int _next;
    private int _gaps;

    public void Add(Component component)
    {
        int at = Find(component.Id);
        if (at >= 0)
        {
            // The component was disabled and enabled again before its gap was removed.
            if (_items[at].Component is null)
                _gaps--;
            _items[at] = (component.Id, component);
            return;
        }
        at = ~at;
        _items.Insert(at, (component.Id, component));
        if (at < _next)
            _next++;
    }

    public void Remove(Component component)
    {
        int at = Find(component.Id);
        if (at < 0 || _items[at].Component is null)
            return;
        _items[at] = (component.Id, null);
        _gaps++;
    }

    public void Call()
    {
        if (_gaps > 0)
        {
            _items.RemoveAll(static item => item.Component is null);
            _gaps = 0;
        }
        for (_next = 0; _next < _items.Count;)
        {
            var component = _items[_next++].Component;
            if (component is null)
                continue;
            try
            {
                call(component);
            }
            catch (Exception e)
            {
                host.Report(e, component, hook);
            }
        }
        _next = 0;
    }

    private int Find(int id)
    {
        int low = 0, high = _items.Count - 1;
        if (high < 0 || _items[high].Id < id)
            return ~_items.Count;
        while (low <= high)
        {
            int middle = (low + high) >>> 1;
            int found = _items[middle].Id;
            if (found == id)
                return middle;
            if (found < id)
                low = middle + 1;
            else
                high = middle - 1;
        }
        return ~low;
    }
}
