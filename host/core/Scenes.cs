namespace Zorlane.Host;

public sealed class Scenes
{
    public IReadOnlyList<Scene> Loaded { get; } = default!;
    public Scene Active { get; set; } = default!;
    public Scene? Find(string path) => throw null!;
    public Scene Load(string path) => throw null!;
    public SceneLoad LoadInBackground(string path) => throw null!;
    public Operation Unload(Scene scene) => throw null!;
    public SceneObject Create(string name, Transform? parent = null) => throw null!;
    public SceneObject Copy(SceneObject original, Transform? parent = null) => throw null!;
    public T? FindAny<T>() where T : class => throw null!;
    public SceneObject? FindObject(string name) => throw null!;
}
