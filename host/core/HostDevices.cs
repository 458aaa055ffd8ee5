namespace Zorlane.Host;

/// <summary>All devices and folders that the host needs. They are passed once, and tests pass replacements.</summary>
public sealed record HostDevices(IWindow Window, IRenderer Renderer, ISoundOutput Sound, string PackageFolder, string PersistentFolder, string CacheFolder)
{
    public Facts Facts { get; init; } = new();
    public OutsideServices Services { get; init; } = new();
    public TimeProvider Calendar { get; init; } = TimeProvider.System;
    public TextWriter Log { get; init; } = Console.Out;
}
