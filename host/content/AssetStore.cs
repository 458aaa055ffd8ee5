using System.Text.Json;

namespace Zorlane.Host;

/// <summary>The files with assets, by path, and the assets created from them. Used under the lock of Assets.</summary>
internal abstract class AssetStore
{
    private readonly Dictionary<string, Slot> _slots = [];

    private sealed class Slot
    {
        /// <summary>Keeps the asset in memory.</summary>
        public HostObject? Held;

        /// <summary>Finds the asset again if it is still in use elsewhere.</summary>
        public WeakReference<HostObject>? Known;

        /// <summary>The file's contents, read ahead for assets that can only be created on the host's thread.</summary>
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

    /// <summary>Reads a JSON file, or returns its contents if they were read ahead.</summary>
    public Node ReadNode(string path)
    {
        if (!_slots.TryGetValue(path, out var slot) || slot.Node is not { } node)
            return Node.Read(Read(path));
        slot.Node = null;
        return node;
    }

    /// <summary>Reads the file ahead. Returns the contents only the first time.</summary>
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
            // The error occurs again when the asset is needed, and is reported then.
            return null;
        }
    }

    /// <summary>Stops keeping an asset in memory. It can still be found while other code uses it.</summary>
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

    /// <summary>
    /// Stops keeping all assets in memory. With <paramref name="forGood"/> they can't be found again even while they are in use.
    /// </summary>
    public void LetGoOfAll(bool forGood = false)
    {
        foreach (var slot in _slots.Values)
            LetGo(slot);
        if (forGood)
            _slots.Clear();
    }

    /// <summary>Called after a garbage collection. All assets that still exist are in use.</summary>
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
