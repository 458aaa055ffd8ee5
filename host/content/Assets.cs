using System.Linq;
using System.Text.Json;

namespace Zorlane.Host;

/// <summary>
/// All shared content, by path: from the open bundles, the newest first, and from loose files of the package folder.
/// An asset stays in memory until it is unloaded.
/// </summary>
public sealed partial class Assets
{
    private const string Folder = "Assets/", TemplateEnding = ".prefab", SettingsEnding = ".settings", FirstBundle = "Start.uab";

    private readonly GameHost _host;
    private readonly LooseFiles _loose;
    private readonly List<Bundle> _open = [];
    private readonly List<BundleFile> _files = [];

    /// <summary>The templates that are still being read. Others can't be based on them yet.</summary>
    private readonly HashSet<string> _unfinished = [];

    // Bundles may be opened in any order. An asset that is read ahead too early, before a bundle to which it refers is open, is read
    // again when it is needed. Only then is a missing file a fault.
    private bool _readsAhead, _isTooEarly;

    internal Assets(GameHost host)
    {
        _host = host;
        _loose = new LooseFiles(host.Files);
        string first = Path.Combine(host.Files.Package, FirstBundle);
        if (File.Exists(first))
            Open(first);
    }

    /// <summary>Raised for each fault in content, after it has been logged as an error.</summary>
    public event Action<ContentFault>? FaultFound;

    /// <summary>All assets in memory.</summary>
    public IEnumerable<HostObject> Loaded
    {
        get
        {
            lock (Reading)
            {
                var loaded = new List<HostObject>(_loose.Loaded);
                foreach (var file in _files)
                    loaded.AddRange(file.Loaded);
                return loaded;
            }
        }
    }

    /// <summary>Only one thread reads assets at a time. While reading one, it may read others.</summary>
    internal Lock Reading { get; } = new();

    /// <summary>Loads an asset by its path, such as "Assets/Art/gems/gem-red.svg". Returns null if it doesn't exist or has another type.</summary>
    public T? Load<T>(string path) where T : HostObject
    {
        lock (Reading)
            return FindStore(path) is { } store ? Load(store, path, typeof(T)) as T : null;
    }

    /// <summary>Opens a bundle by its full path. Throws when the file can't be read.</summary>
    public Bundle Open(string file)
    {
        file = Path.GetFullPath(file);
        lock (Reading)
        {
            var known = _files.Find(f => f.Path == file) ?? new BundleFile(file);
            known.Open();
            if (!_files.Contains(known))
                _files.Add(known);
            var bundle = new Bundle(this, known);
            _open.Add(bundle);
            return bundle;
        }
    }

    /// <summary>Opens a bundle and reads its pictures, clips and sounds, so that their first use doesn't delay a frame.</summary>
    public Operation<Bundle> OpenInBackground(string file) => new(_host.Background.Run(() =>
    {
        var bundle = Open(file);
        foreach (string path in new List<string>(bundle.File.Paths))
            ReadAhead(path);
        List<HostObject> read;
        lock (Reading)
            read = new List<HostObject>(bundle.File.Loaded);
        read.ForEach(asset => (asset as Texture)?.FinishUnpacking());
        return bundle;
    }));

    /// <summary>Frees the asset's data. If the asset is still shown or played, the data is read again.</summary>
    public void Unload(HostObject asset)
    {
        lock (Reading)
        {
            if (!_loose.LetGo(asset))
                _files.Exists(file => file.LetGo(asset));
        }
        (asset as Asset)?.Unload();

        // An atlas page is unloaded with the last of its pictures.
        if (asset is Sprite { Texture: var page } && !Loaded.Any(other => other is Sprite sprite && sprite.Texture == page))
            Unload(page);
    }

    /// <summary>Frees all assets that are no longer referenced.</summary>
    public Operation UnloadUnused()
    {
        lock (Reading)
        {
            _loose.LetGoOfAll();
            _files.ForEach(file => file.LetGoOfAll());
        }
        return new Operation(_host.Background.Run(() =>
        {
            CollectGarbage();
            lock (Reading)
            {
                _loose.TakeBackUsed();
                _files.ForEach(file => file.TakeBackUsed());
            }
        }));
    }

    /// <summary>
    /// Finds everything that is no longer referenced while the game goes on. A blocking collection would stop all threads, the
    /// sound's, too, for longer than a frame.
    /// </summary>
    private static void CollectGarbage()
    {
        const int mostMilliseconds = 2000; // what isn't found until then is found the next time
        var before = FindLast();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        for (int i = 0; i < mostMilliseconds && FindLast() == before; i++)
            Thread.Sleep(1);

        // The runtime may decide to block all the same.
        static (long, long) FindLast() => (GC.GetGCMemoryInfo(GCKind.Background).Index, GC.GetGCMemoryInfo(GCKind.FullBlocking).Index);
    }

    /// <summary>Returns the object itself if it has the type, else a template's first component of that type, else null.</summary>
    internal static object? As(HostObject found, Type type)
    {
        if (type.IsInstanceOfType(found))
            return found;
        return (found as SceneObject)?.Components.Find(type.IsInstanceOfType);
    }

    internal IRenderer Renderer => _host.Devices.Renderer;

    internal HostObject? Load(AssetStore store, string path, Type type)
    {
        lock (Reading)
        {
            if (!store.Has(path) && store.Find(path) is null)
                return null;
            return (store.Find(path) ?? Read(store, path)) is { } found ? As(found, type) as HostObject : null;
        }
    }

    internal List<HostObject> LoadAll(BundleFile file, Type type)
    {
        var all = new List<HostObject>();
        foreach (string path in new List<string>(file.Paths))
        {
            if (Load(file, path, typeof(HostObject)) is { } found && type.IsInstanceOfType(found))
                all.Add(found);
        }
        return all;
    }

    internal void CloseAll()
    {
        lock (Reading)
        {
            _files.ForEach(static file => file.Close());
            _open.Clear();
        }
    }

    internal void Close(Bundle bundle, bool destroyLoaded)
    {
        lock (Reading)
        {
            // The same file may still be open as another bundle.
            if (!_open.Remove(bundle) || _open.Exists(other => other.File == bundle.File))
                return;
            bundle.File.Close();
            if (destroyLoaded)
                bundle.File.DestroyLoaded();
        }
    }

    /// <summary>Resolves a reference in content: "Art/gems/gem-red.svg", or with a part "Sounds/Main.settings#Master/SFX".</summary>
    internal object? Find(string reference, Type type, out string? fault)
    {
        fault = null;
        int mark = reference.IndexOf('#');
        string path = Folder + (mark < 0 ? reference : reference[..mark]);
        lock (Reading)
        {
            if (FindStore(path) is not { } store)
            {
                _isTooEarly = _readsAhead;
                if (!_readsAhead)
                    fault = $"no file \"{path[Folder.Length..]}\"{SuggestFile(path)}";
                return null;
            }
            var found = store.Find(path);
            if (found is null && _unfinished.Contains(path))
            {
                fault = $"\"{reference}\" is itself made of this one";
                return null;
            }
            found ??= Read(store, path);
            if (found is null)
                return null;
            var part = mark < 0 ? found : (found as Asset)?.FindPart(reference[(mark + 1)..]);
            if (part is null)
                fault = $"\"{path[Folder.Length..]}\" has no part \"{reference[(mark + 1)..]}\"";
            else if (As(part, type) is { } it)
                return it;
            else
                fault = $"\"{reference}\" is a {(part is SceneObject ? "template" : part.GetType().Name)}, expected {(part is SceneObject ? $"one with a {type.Name}" : $"a {type.Name}")}";
            return null;
        }
    }

    /// <summary>
    /// Creates the objects of a scene, without adding them to one. Returns null if the scene can't be read, which is reported, and
    /// throws when it doesn't exist.
    /// </summary>
    internal List<SceneObject>? ReadScene(string path)
    {
        lock (Reading)
        {
            var store = FindStore(path) ?? throw new FileNotFoundException($"No open bundle and no file holds the scene {path}{SuggestFile(path)}", path);
            var source = new AssetSource(this, store, path);
            return TryRead(source, () => source.ReadNode() is { } node ? new TemplateReader(_host, source).ReadScene(node) : null);
        }
    }

    internal bool HasScene(string path)
    {
        lock (Reading)
            return FindStore(path) is not null;
    }

    /// <summary>Reads a template from a text instead of a file.</summary>
    internal SceneObject ReadText(string template, string name)
    {
        var source = new AssetSource(this, new TextStore(template), name);
        lock (Reading)
        {
            var made = source.ReadNode() is { } node ? new TemplateReader(_host, source).ReadTemplate(node, "") : null;
            return made ?? new SceneObject(_host, name);
        }
    }

    /// <summary>Called on any thread: reads what doesn't need the host's thread, so that loading the asset there is quick.</summary>
    internal void ReadAhead(string path)
    {
        Node? node;
        lock (Reading)
        {
            if (FindStore(path) is not { } store || store.Find(path) is not null)
                return;
            if (AssetKinds.Find(Path.GetExtension(path)) is not null)
            {
                _readsAhead = true;
                try
                {
                    Read(store, path);
                }
                finally
                {
                    _readsAhead = _isTooEarly = false;
                }
                return;
            }
            if (!IsMadeOfObjects(path))
                return;
            node = store.ReadAhead(path);
        }
        if (node is not null)
            ReadAhead(node);
    }

    internal void Report(ContentFault fault)
    {
        _host.Log.Write(LogKind.Error, fault.ToString());
        FaultFound?.Invoke(fault);
    }

    internal bool IsFinished(string reference) => !_unfinished.Contains(Folder + reference);

    private static bool IsMadeOfObjects(string path) =>
        path.EndsWith(TemplateEnding, StringComparison.Ordinal) || path.EndsWith(SettingsEnding, StringComparison.Ordinal) || path.EndsWith(Scene.Extension, StringComparison.Ordinal);

    private void ReadAhead(Node node)
    {
        if (node.Kind == JsonValueKind.String && Path.HasExtension(node.Text) && node.Text[0] is not ('.' or '/'))
            ReadAhead(Folder + node.Text);
        foreach (var item in node.Items)
            ReadAhead(item);
        foreach (var (_, value) in node.Members)
            ReadAhead(value);
    }

    private AssetStore? FindStore(string path)
    {
        for (int i = _open.Count - 1; i >= 0; i--)
        {
            if (_open[i].File.Has(path))
                return _open[i].File;
        }
        return _loose.Has(path) ? _loose : null;
    }

    private string SuggestFile(string path)
    {
        var known = new HashSet<string>();
        foreach (var bundle in _open)
            known.UnionWith(bundle.File.Paths);
        known.UnionWith(_loose.Paths);
        var below = new List<string>();
        foreach (string file in known)
        {
            if (file.StartsWith(Folder, StringComparison.Ordinal))
                below.Add(file[Folder.Length..]);
        }
        return Spelling.Suggest(path[Folder.Length..], below);
    }

    private HostObject? Read(AssetStore store, string path)
    {
        if (store.IsUnreadable(path))
            return null;
        var source = new AssetSource(this, store, path);
        string name = Path.GetFileNameWithoutExtension(path);
        var made = TryRead(source, () =>
        {
            if (path.EndsWith(TemplateEnding, StringComparison.Ordinal))
                return ReadTemplate(source, name);
            if (path.EndsWith(SettingsEnding, StringComparison.Ordinal))
                return ReadSettings(source, name);
            return AssetKinds.Find(Path.GetExtension(path))?.Invoke(source);
        });
        if (_isTooEarly)
        {
            store.Forget(path);
            return null;
        }
        if (made is null)
        {
            store.GiveUp(path);
            return null;
        }
        if (made.Name.Length == 0)
            made.Name = name;
        store.Keep(path, made);
        return made;
    }

    /// <summary>Reports an exception as a fault of the file.</summary>
    private static T? TryRead<T>(AssetSource source, Func<T?> read) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception e)
        {
            source.FaultUnreadable(e);
            return null;
        }
    }

    private SceneObject? ReadTemplate(AssetSource source, string name)
    {
        if (source.ReadNode() is not { } node)
            return null;
        _unfinished.Add(source.Path);
        try
        {
            return new TemplateReader(_host, source).ReadTemplate(node, name);
        }
        finally
        {
            _unfinished.Remove(source.Path);
        }
    }

    private static Asset? ReadSettings(AssetSource source, string name) =>
        source.ReadNode() is { } node ? new ValueReader(source).ReadAsset(node, name) : null;
}
