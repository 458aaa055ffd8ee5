namespace Zorlane.Host;

public sealed class Scene
{
    public string Path { get; } = default!;
    public string Name { get; } = default!;
    public bool IsLoaded { get; } = default!;
    public IReadOnlyList<SceneObject> Roots { get; } = default!;
}
