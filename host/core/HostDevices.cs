namespace Zorlane.Host;

public sealed record HostDevices(IWindow Window, IRenderer Renderer, ISoundOutput Sound, string PackageFolder, string PersistentFolder, string CacheFolder)
{
    public Facts Facts { get; init; } = default!;
    public OutsideServices Services { get; init; } = default!;
    public TimeProvider Calendar { get; init; } = default!;
    public TextWriter Log { get; init; } = default!;
}
