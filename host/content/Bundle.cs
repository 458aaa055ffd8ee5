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

    /// <summary>None: it isn't in this bundle, or is something else.</summary>
    public T? Load<T>(string path) where T : HostObject => _assets.Load(File, path, typeof(T)) as T;

    /// <summary>Of this class and derived from it. None: all.</summary>
    public List<HostObject> LoadAll(Type? type = null) => _assets.LoadAll(File, type ?? typeof(HostObject));

    /// <summary>What was loaded from it is destroyed, or lives on.</summary>
    public void Close(bool destroyLoaded) => _assets.Close(this, destroyLoaded);
}
