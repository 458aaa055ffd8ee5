namespace Zorlane.Host;

/// <summary>Loads and unloads scenes and creates objects in them.</summary>
public sealed class Scenes
{
    private readonly GameHost _host;
    private readonly List<Scene> _loaded = [];
    private readonly List<SceneLoad> _loads = [];

    internal Scenes(GameHost host)
    {
        _host = host;
        Own = new Scene("Host") { IsLoaded = true };
        Active = Own;
    }

    /// <summary>All loaded scenes except the host's own.</summary>
    public IReadOnlyList<Scene> Loaded => _loaded;

    /// <summary>The scene that new objects without a parent belong to. The host's own scene by default.</summary>
    public Scene Active
    {
        get;
        set => field = value.IsLoaded ? value : throw new InvalidOperationException($"The scene {value.Path} isn't loaded.");
    }

    /// <summary>The host's own scene, which always exists and is never unloaded.</summary>
    internal Scene Own { get; }

    public Scene? Find(string path)
    {
        foreach (var scene in _loaded)
        {
            if (scene.Path == path)
                return scene;
        }
        return null;
    }

    /// <summary>Loads a scene beside those already loaded. All its objects are awake when this returns.</summary>
    /// <exception cref="IOException">The scene doesn't exist or can't be read.</exception>
    public Scene Load(string path) =>
        Open(path, _host.Assets.ReadScene(path) ?? throw new IOException($"The scene {path} can't be read."));

    /// <summary>Throws if the scene doesn't exist.</summary>
    public SceneLoad LoadInBackground(string path)
    {
        if (!_host.Assets.HasScene(path))
            throw new FileNotFoundException($"No open bundle and no file holds the scene {path}.", path);
        var load = new SceneLoad(path, _host.Background.Run(() => _host.Assets.ReadAhead(path)));
        _loads.Add(load);
        return load;
    }

    /// <summary>Destroys all objects of the scene at once.</summary>
    public Operation Unload(Scene scene)
    {
        if (scene == Own)
            throw new InvalidOperationException("The host's own scene can't be unloaded.");
        if (scene.IsLoaded)
        {
            scene.IsLoaded = false;
            _loaded.Remove(scene);
            if (Active == scene)
                Active = Own;
            Clear(scene);
        }
        return new Operation(Task.CompletedTask);
    }

    public SceneObject Create(string name, Transform? parent = null)
    {
        var made = new SceneObject(_host, name);
        Place(made, parent);
        return made;
    }

    /// <summary>
    /// Creates a live object from a template, or from another live object in its current state. The copy keeps the local place,
    /// angle and scale; references inside the copied tree point into the copy, all others stay.
    /// </summary>
    public SceneObject Copy(SceneObject original, Transform? parent = null)
    {
        var copy = new Copier().Copy(original);
        Place(copy, parent);
        return copy;
    }

    /// <summary>Searches the active objects of all loaded scenes.</summary>
    public T? FindAny<T>() where T : class => FindFirst(static root => root.GetBelow<T>());

    public SceneObject? FindObject(string name) => FindFirst(root => Find(root, name));

    /// <summary>Step 5 of the frame: creates the objects of scenes that were read in the background, and wakes activated scenes.</summary>
    internal void ActivateLoaded()
    {
        for (int i = 0; i < _loads.Count; i++)
        {
            var load = _loads[i];
            if (load.CanMakeObjects)
                load.Objects = MakeObjects(load);
            if (!load.CanWake)
                continue;
            _loads.RemoveAt(i--);
            Open(load.Path, load.Objects!);
            load.Finish();
        }
    }

    /// <summary>Adds a new object with its children to the tree and wakes them.</summary>
    internal void Place(SceneObject made, Transform? parent)
    {
        if (parent is { IsDestroyed: true })
            throw new InvalidOperationException($"{made.Name} can't hang under {parent.Object.Path}, which is destroyed.");
        made.Transform.Hang(parent, parent is null ? Active : parent.Object.Scene);
        made.Settle(sceneChanged: true);
    }

    /// <summary>Destroys all objects of all scenes, newest first. Returns false if there were none.</summary>
    internal bool Clear()
    {
        bool wasAny = false;
        for (int i = _loaded.Count - 1; i >= 0; i--)
            wasAny |= Clear(_loaded[i]);
        return Clear(Own) || wasAny;
    }

    /// <summary>If the objects can't be created, the error is logged and the scene is empty, so that callers don't wait for ever.</summary>
    private List<SceneObject> MakeObjects(SceneLoad load)
    {
        try
        {
            return _host.Assets.ReadScene(load.Path) ?? [];
        }
        catch (Exception e)
        {
            _host.Report(e, null, $"loading {load.Path}");
            return [];
        }
    }

    /// <summary>Adds all objects to the scene before any of them wakes.</summary>
    private Scene Open(string path, List<SceneObject> roots)
    {
        var scene = new Scene(path) { IsLoaded = true };
        _loaded.Add(scene);
        foreach (var root in roots)
            root.Transform.Hang(null, scene);
        _host.Life.Follow(roots);
        return scene;
    }

    private static bool Clear(Scene scene)
    {
        var roots = scene.RootList.ToArray();
        for (int i = roots.Length - 1; i >= 0; i--)
            roots[i].DestroyNow();
        return roots.Length > 0;
    }

    private T? FindFirst<T>(Func<SceneObject, T?> find) where T : class
    {
        Scene[] scenes = [Own, .. _loaded];
        foreach (var scene in scenes)
        {
            foreach (var root in scene.Roots)
            {
                if (find(root) is { } found)
                    return found;
            }
        }
        return null;
    }

    private static SceneObject? Find(SceneObject at, string name)
    {
        if (!at.ActiveInTree)
            return null;
        if (at.Name == name)
            return at;
        foreach (var child in at.Transform.ChildList)
        {
            if (Find(child.Object, name) is { } found)
                return found;
        }
        return null;
    }
}
