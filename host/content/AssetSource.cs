using System.Text.Json;

namespace Zorlane.Host;

/// <summary>The file of one asset, passed to its reader.</summary>
internal sealed class AssetSource(Assets assets, AssetStore store, string path)
{
    /// <summary>For example "Assets/Clips/unfold.clip".</summary>
    public string Path { get; } = path;

    /// <summary>The file's content, read from disk at each call.</summary>
    public ReadOnlyMemory<byte> Bytes
    {
        get
        {
            lock (assets.Reading)
                return store.Read(Path);
        }
    }

    /// <summary>Reads at most this many bytes from the beginning of the file.</summary>
    public ReadOnlyMemory<byte> ReadStart(int length)
    {
        lock (assets.Reading)
            return store.ReadStart(Path, length);
    }

    /// <summary>Reads the file with the same path but another extension. Returns null if there is none.</summary>
    public byte[]? ReadOther(string extension)
    {
        string other = System.IO.Path.ChangeExtension(Path, extension);
        lock (assets.Reading)
            return store.Has(other) ? store.Read(other) : null;
    }

    public IRenderer Renderer => assets.Renderer;

    /// <summary>Loads another asset by its path without "Assets/". A missing asset is reported as a fault with the line.</summary>
    public T? Load<T>(string reference, int line, string place) where T : HostObject
    {
        var found = Find(reference, typeof(T), out string? fault);
        if (fault is not null)
            Fault(line, place, fault, reference);
        return found as T;
    }

    public object? Find(string reference, Type type, out string? fault) => assets.Find(reference, type, out fault);

    /// <summary>Returns the class with this name, component classes first; null if there is none.</summary>
    public Type? FindClass(string name) => ClassNames.Find(name, typeof(Component)) ?? ClassNames.Find(name, typeof(object));

    /// <summary>Reports what is wrong and what would be right. Reading goes on.</summary>
    public void Fault(int line, string place, string message, string? reference = null) =>
        assets.Report(new ContentFault(Path, line, place, message) { Reference = reference });

    /// <param name="e">The reason.</param>
    /// <param name="extension">That of the unreadable file, if it isn't this asset's own.</param>
    public void FaultUnreadable(Exception e, string? extension = null)
    {
        string file = extension is null ? Path : System.IO.Path.ChangeExtension(Path, extension);
        assets.Report(ContentFault.Unreadable(file, e));
    }

    /// <summary>Reports an empty field that must be filled. In a template that others are based on the field may stay empty.</summary>
    public void FaultEmpty(int line, string place, string message) => assets.NoteEmpty(new ContentFault(Path, line, place, message));

    /// <summary>Makes an asset available to references before it is read completely, so that two assets may refer to each other.</summary>
    public void Keep(HostObject asset) => store.Keep(Path, asset);

    /// <summary>True while the content build looks for empty fields that must be filled.</summary>
    public bool FindsEmpty => assets.FindsEmpty;

    /// <summary>Returns false if the template is still being read, because it is itself based on this one.</summary>
    public bool CanBuildOn(string reference)
    {
        assets.NoteBase(reference);
        return assets.IsFinished(reference);
    }

    /// <summary>Reads the file as JSON. Reports invalid JSON with its line and returns null.</summary>
    public Node? ReadNode()
    {
        try
        {
            return store.ReadNode(Path);
        }
        catch (JsonException e)
        {
            FaultUnreadable(e);
            return null;
        }
    }
}
