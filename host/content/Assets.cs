namespace Zorlane.Host;

public sealed class Assets
{
    internal Assets(GameHost host)
    {
    }

    public T? Load<T>(string path) where T : HostObject => throw null!;
    public IEnumerable<HostObject> Loaded { get; } = default!;
    public Bundle Open(string file) => throw null!;
    public Operation<Bundle> OpenInBackground(string file) => throw null!;
    public void Unload(HostObject asset) => throw null!;
    public Operation UnloadUnused() => throw null!;
    public event Action<ContentFault>? FaultFound;

    internal void Report(ContentFault fault) => FaultFound?.Invoke(fault);
}
