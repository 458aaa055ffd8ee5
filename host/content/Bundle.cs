namespace Zorlane.Host;

/// <summary>An open bundle of assets.</summary>
public sealed class Bundle
{
    private readonly Assets _assets;

    internal Bundle(Assets assets, BundleFile file)
    {
        _assets = assets;
        File = file;
    }

    public bool HoldsScenes
    {
        get
        {
            foreach (string path in File.Paths)
            {
                if (path.EndsWith(Scene.Extension, StringComparison.Ordinal))
                    return true;
            }
            return false;
        }
    }

    internal BundleFile File { get; }

    /// <summary>Returns null if the asset isn't in this bundle or has another type.</summary>
    public T? Load<T>(string path) where T : HostObject => _assets.Load(File, path, typeof(T)) as T;

    /// <summary>Loads all assets of this class or derived from it; without a type, all.</summary>
    public List<HostObject> LoadAll(Type? type = null) => _assets.LoadAll(File, type ?? typeof(HostObject));

    /// <summary>Closes the bundle. The assets loaded from it are destroyed or stay usable.</summary>
    public void Close(bool destroyLoaded) => _assets.Close(this, destroyLoaded);
}
