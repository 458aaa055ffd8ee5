namespace Zorlane.Host;

/// <summary>The file of one asset, as its reader gets it.</summary>
internal sealed class AssetSource(Assets assets, AssetStore store, string path)
{
    /// <summary>"Assets/Clips/unfold.clip".</summary>
    public string Path { get; } = path;

    /// <summary>Read from the disk each time.</summary>
    public ReadOnlyMemory<byte> Bytes
    {
        get
        {
            lock (assets.Reading)
                return store.Read(Path);
        }
    }

    /// <summary>The same asset in another form, a file with another ending. None: there is no such file.</summary>
    public byte[]? ReadOther(string extension)
    {
        string other = System.IO.Path.ChangeExtension(Path, extension);
        lock (assets.Reading)
            return store.Has(other) ? store.Read(other) : null;
    }

    public IRenderer Renderer => assets.Renderer;

    /// <summary>Another asset, by its path as content writes it, without "Assets/". If it isn't there, that is a fault, told with the line.</summary>
    public T? Load<T>(string reference, int line, string place) where T : HostObject
    {
        var found = Find(reference, typeof(T), out string? fault);
        if (fault is not null)
            Fault(line, place, fault);
        return found as T;
    }

    public object? Find(string reference, Type type, out string? fault) => assets.Find(reference, type, out fault);

    /// <summary>The class that content calls by this name.</summary>
    public Type? FindClass(string name) => ClassNames.Find(name, typeof(Component)) ?? ClassNames.Find(name, typeof(object));

    /// <summary>Says what is wrong and what would be right. The reading goes on.</summary>
    public void Fault(int line, string place, string message) => assets.Report(new ContentFault(Path, line, place, message));

    /// <summary>A field that must be filled isn't. Templates that others complete may leave some to them.</summary>
    public void FaultEmpty(int line, string place, string message) => assets.NoteEmpty(new ContentFault(Path, line, place, message));

    /// <summary>Lets references find an asset before all of it is read, so that two may refer to each other.</summary>
    public void Keep(HostObject asset)
    {
        store.Keep(Path, asset);
        assets.BeginToFill(asset);
    }

    /// <summary>Whether somebody wants to know of fields that must be filled and aren't.</summary>
    public bool FindsEmpty => assets.FindsEmpty;

    /// <summary>False: the template isn't finished, since it needs the one that is to be made of it.</summary>
    public bool CanBuildOn(string reference, SceneObject template)
    {
        assets.NoteBase(reference);
        return assets.IsFilled(template);
    }

    public Node ReadNode() => store.ReadNode(Path);
}
