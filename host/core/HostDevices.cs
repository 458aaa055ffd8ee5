namespace Zorlane.Host;

/// <summary>The devices, folders and services that the host is given when it is created. Tests pass in replacements.</summary>
public sealed record HostDevices(IWindow Window, IRenderer Renderer, ISoundOutput Sound, string PackageFolder, string PersistentFolder, string CacheFolder)
{
    public Facts Facts { get; init; } = new();
    public OutsideServices Services { get; init; } = new();
    public TimeProvider Calendar { get; init; } = TimeProvider.System;
    public TextWriter Log { get; init; } = Console.Out;
}
