namespace Zorlane.Host;

/// <summary>A list of the package's contents, created once.</summary>
internal sealed class PackageIndex
{
    private const string ResourceFolder = "Resources/";

    public PackageIndex(string package)
    {
        if (!Directory.Exists(package))
            return;
        foreach (var entry in new DirectoryInfo(package).EnumerateFileSystemInfos("*", SearchOption.AllDirectories))
        {
            string path = Path.GetRelativePath(package, entry.FullName).Replace('\\', '/');
            if (entry is DirectoryInfo)
            {
                Folders.Add(path);
                continue;
            }
            Files.Add(path);
            if (path.StartsWith(ResourceFolder, StringComparison.Ordinal))
                Resources.TryAdd(path[ResourceFolder.Length..^Path.GetExtension(path).Length], path);
        }
    }

    public HashSet<string> Files { get; } = [];

    /// <summary>Including the package folder itself, "".</summary>
    public HashSet<string> Folders { get; } = [""];

    /// <summary>By their path below their folder, without extension.</summary>
    public Dictionary<string, string> Resources { get; } = [];
}
