namespace Zorlane.Host;

/// <summary>Asset files by path, with the assets read from them. Callers hold the lock <see cref="Assets.Reading"/>.</summary>
internal abstract class AssetStore
{
    private readonly Dictionary<string, Slot> _slots = [];

    private sealed class Slot
    {
        /// <summary>Keeps the asset in memory.</summary>
        public HostObject? Held;

        /// <summary>Finds an unloaded asset again while it is still referenced elsewhere.</summary>
        public WeakReference<HostObject>? Known;

        /// <summary>The file can't be read. This has been reported and isn't tried again.</summary>
        public bool IsUnreadable;

        /// <summary>JSON that was read ahead on another thread, for objects that can only be created on the host's thread.</summary>
        public Node? Node;
    }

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

    /// <summary>Reads at most this many bytes from the beginning of the file. Pages and music take megabytes.</summary>
    public virtual ReadOnlyMemory<byte> ReadStart(string path, int length)
    {
        byte[] file = Read(path);
        return file.AsMemory(0, Math.Min(length, file.Length));
    }

    public HostObject? Find(string path)
    {
        if (!_slots.TryGetValue(path, out var slot))
            return null;
        if (slot.Held is null && slot.Known is not null && slot.Known.TryGetTarget(out var known))
            slot.Held = known;
        return slot.Held.IsAlive() ? slot.Held : null;
    }

    public void Keep(string path, HostObject asset) => Open(path).Held = asset;

    public void Forget(string path) => _slots.Remove(path);

    /// <summary>Marks a file as unreadable until all assets are let go of, so that code that asks for it in each frame doesn't read it each time.</summary>
    public void GiveUp(string path) => Open(path).IsUnreadable = true;

    public bool IsUnreadable(string path) => _slots.TryGetValue(path, out var slot) && slot.IsUnreadable;

    /// <summary>Reads a JSON file, or returns what was read ahead.</summary>
    public Node ReadNode(string path)
    {
        if (!_slots.TryGetValue(path, out var slot) || slot.Node is not { } node)
            return Node.Read(Read(path));
        slot.Node = null;
        return node;
    }

    /// <summary>Reads a JSON file on any thread. Returns null if that was done before.</summary>
    public Node? ReadAhead(string path)
    {
        var slot = Open(path);
        if (slot.Node is not null || slot.Held is not null)
            return null;
        try
        {
            return slot.Node = Node.Read(Read(path));
        }
        catch (Exception)
        {
            // The fault is reported when the asset itself is loaded.
            return null;
        }
    }

    /// <summary>
    /// Drops the store's reference. While the asset is still used elsewhere, it is found again. Returns false if it isn't in this
    /// store.
    /// </summary>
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

    /// <summary>With <paramref name="forGood"/>, assets aren't found again even when they are still in use.</summary>
    public void LetGoOfAll(bool forGood = false)
    {
        foreach (var slot in _slots.Values)
            LetGo(slot);
        if (forGood)
            _slots.Clear();
    }

    /// <summary>After a garbage collection: takes back all assets that are still in use.</summary>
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
        slot.IsUnreadable = false;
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
