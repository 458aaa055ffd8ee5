namespace Zorlane.Host;

/// <summary>Objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    internal const string Extension = ".host";

    private readonly List<SceneObject> _roots = [];

    internal Scene(string path)
    {
        Path = path;
        Name = System.IO.Path.GetFileNameWithoutExtension(path);
    }

    public string Path { get; }

    public string Name { get; }

    public bool IsLoaded { get; internal set; }

    public IReadOnlyList<SceneObject> Roots => _roots;

    internal List<SceneObject> RootList => _roots;

    internal void Add(SceneObject root) => _roots.Add(root);

    internal void Remove(SceneObject root) => _roots.Remove(root);
}
