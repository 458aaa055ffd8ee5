namespace Zorlane.Host;

public sealed record Facts
{
    public string Product { get; init; } = default!;
    public string Company { get; init; } = default!;
    public string Identifier { get; init; } = default!;
    public string Platform { get; init; } = default!;
    public string BuildId { get; init; } = default!;
    public string HostVersion { get; init; } = default!;
    public string Installer { get; init; } = default!;
    public string InstallMode { get; init; } = default!;
    public IReadOnlyList<string> BuildTags { get; init; } = default!;
    public bool IsDevelopmentBuild { get; init; } = default!;
    public SystemLanguage Language { get; init; } = default!;
    public int MemoryMegabytes { get; init; } = default!;
}
