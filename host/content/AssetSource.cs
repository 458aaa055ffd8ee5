namespace Zorlane.Host;

/// <summary>The file of one asset, as given to its reader.</summary>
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

    /// <summary>The same asset in another form, in a file with another extension. Null if there is no such file.</summary>
    public byte[]? ReadOther(string extension)
    {
        string other = System.IO.Path.ChangeExtension(Path, extension);
        lock (assets.Reading)
            return store.Has(other) ? store.Read(other) : null;
    }

    public IRenderer Renderer => assets.Renderer;

    /// <summary>
    /// Loads another asset by its path in content, without "Assets/". A missing asset is reported as an error with this line.
    /// </summary>
    public T? Load<T>(string reference, int line, string place) where T : HostObject
    {
        var found = Find(reference, typeof(T), out string? fault);
        if (fault is not null)
            Fault(line, place, fault);
        return found as T;
    }

    public object? Find(string reference, Type type, out string? fault) => assets.Find(reference, type, out fault);

    /// <summary>Finds a class by its name in content.</summary>
    public Type? FindClass(string name) => ClassNames.Find(name, typeof(Component)) ?? ClassNames.Find(name, typeof(object));

    /// <summary>Reports an error and how to correct it. Reading continues.</summary>
    public void Fault(int line, string place, string message) => assets.Report(new ContentFault(Path, line, place, message));

    /// <summary>Reports a required field that is empty. A template can leave fields to the templates based on it.</summary>
    public void FaultEmpty(int line, string place, string message) => assets.NoteEmpty(new ContentFault(Path, line, place, message));

    /// <summary>Registers an asset before it is completely read, so that two assets can refer to each other.</summary>
    public void Keep(HostObject asset)
    {
        store.Keep(Path, asset);
        assets.BeginToFill(asset);
    }

    /// <summary>Whether empty required fields are to be reported.</summary>
    public bool FindsEmpty => assets.FindsEmpty;

    /// <summary>Returns false if the other template isn't finished because it depends on this one.</summary>
    public bool CanBuildOn(string reference, SceneObject template)
    {
        assets.NoteBase(reference);
        return assets.IsFilled(template);
    }

    public Node ReadNode() => store.ReadNode(Path);
}
