namespace Zorlane.Host;

public sealed class Bundle
{
    public bool HoldsScenes { get; } = default!;
    public T? Load<T>(string path) where T : HostObject => throw null!;
    public List<HostObject> LoadAll(Type? type = null) => throw null!;
    public void Close(bool destroyLoaded) => throw null!;
}
