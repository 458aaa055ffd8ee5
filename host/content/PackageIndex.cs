namespace Zorlane.Host;

/// <summary>The paths of all files and folders in the package, read once.</summary>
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

    /// <summary>Includes the package folder itself, as "".</summary>
    public HashSet<string> Folders { get; } = [""];

    /// <summary>Package paths by the path within "Resources" without extension.</summary>
    public Dictionary<string, string> Resources { get; } = [];
}
