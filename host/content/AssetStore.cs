using System.Text.Json;

namespace Zorlane.Host;

/// <summary>Files that hold assets, by path, and what was made of them. Used under the lock of Assets.</summary>
internal abstract class AssetStore
{
    private readonly Dictionary<string, Slot> _slots = [];

    private sealed class Slot
    {
        /// <summary>Keeps it in memory.</summary>
        public HostObject? Held;

        /// <summary>Finds it again if somebody else does.</summary>
        public WeakReference<HostObject>? Known;

        /// <summary>Read ahead, for what can only be made on the host's thread.</summary>
        public Node? Node;
    }

    /// <summary>The assets that are in memory.</summary>
    public IEnumerable<HostObject> Loaded
    {
        get
        {
            foreach (var slot in _slots.Values)
            {
                if (slot.Held.IsAlive())
                    yield return slot.Held;
            }
        }
    }

    public abstract IEnumerable<string> Paths { get; }

    public abstract bool Has(string path);

    public abstract byte[] Read(string path);

    public HostObject? Find(string path)
    {
        if (!_slots.TryGetValue(path, out var slot))
            return null;
        if (slot.Held is null && slot.Known is not null && slot.Known.TryGetTarget(out var known))
            slot.Held = known;
        return slot.Held.IsAlive() ? slot.Held : null;
    }

    public void Keep(string path, HostObject asset) => Open(path).Held = asset;

    /// <summary>Reads a JSON file, or hands out what was read ahead.</summary>
    public Node ReadNode(string path)
    {
        if (!_slots.TryGetValue(path, out var slot) || slot.Node is not { } node)
            return Node.Read(Read(path));
        slot.Node = null;
        return node;
    }

    /// <summary>Answers it the first time only.</summary>
    public Node? ReadAhead(string path)
    {
        var slot = Open(path);
        if (slot.Node is not null || slot.Held is not null)
            return null;
        try
        {
            return slot.Node = Node.Read(Read(path));
        }
        catch (JsonException)
        {
            // Whoever needs it finds the fault again, with somebody to tell.
            return null;
        }
    }

    /// <summary>Whoever still uses it keeps it alive, and then it is found again.</summary>
    public bool LetGo(HostObject asset)
    {
        foreach (var slot in _slots.Values)
        {
            if (slot.Held == asset)
            {
                LetGo(slot);
                return true;
            }
        }
        return false;
    }

    /// <summary>For good: they aren't found again even when they are still in use.</summary>
    public void LetGoOfAll(bool forGood = false)
    {
        foreach (var slot in _slots.Values)
            LetGo(slot);
        if (forGood)
            _slots.Clear();
    }

    /// <summary>After a collection: what is still there is in use.</summary>
    public void TakeBackUsed()
    {
        foreach (string path in _slots.Keys)
            Find(path);
    }

    public void DestroyLoaded()
    {
        foreach (var slot in _slots.Values)
        {
            if (slot.Held is null && slot.Known is not null)
                slot.Known.TryGetTarget(out slot.Held);
            slot.Held?.Destroy();
        }
        _slots.Clear();
    }

    private static void LetGo(Slot slot)
    {
        slot.Node = null;
        if (slot.Held is null)
            return;
        slot.Known = new WeakReference<HostObject>(slot.Held);
        slot.Held = null;
    }

    private Slot Open(string path)
    {
        if (!_slots.TryGetValue(path, out var slot))
            _slots[path] = slot = new Slot();
        return slot;
    }
}
