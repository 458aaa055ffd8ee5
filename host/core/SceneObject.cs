namespace Zorlane.Host;

public sealed class SceneObject : HostObject
{
    public Transform Transform { get; } = default!;
    public Scene? Scene { get; } = default!;
    public string Tag { get; set; } = default!;
    public bool Active { get; set; } = default!;
    public bool ActiveInTree { get; } = default!;
    public T Add<T>() where T : Component, new() => throw null!;
    public Component Add(Type type) => throw null!;
    public T? Get<T>() where T : class => throw null!;
    public T? GetBelow<T>(bool withInactive = false) where T : class => throw null!;
    public List<T> GetAll<T>(bool below = false, bool withInactive = false) where T : class => throw null!;
    public void KeepAcrossScenes() => throw null!;
    public void Send(string operation, object? argument = null) => throw null!;
}
