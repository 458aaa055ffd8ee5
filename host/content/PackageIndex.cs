namespace Zorlane.Host;

/// <summary>What the package holds, noted once.</summary>
internal sealed class PackageIndex
{
    private const string ResourceFolder = "Resources/";

    public PackageIndex(string package)
    {
        if (!Directory.Exists(package))
            return;
        foreach (string folder in Directory.EnumerateDirectories(package, "*", SearchOption.AllDirectories))
            Folders.Add(GetPath(folder));
        foreach (string file in Directory.EnumerateFiles(package, "*", SearchOption.AllDirectories))
        {
            string path = GetPath(file);
            Files.Add(path);
            if (path.StartsWith(ResourceFolder, StringComparison.Ordinal))
                Resources.TryAdd(path[ResourceFolder.Length..^Path.GetExtension(path).Length], path);
        }

        string GetPath(string full) => Path.GetRelativePath(package, full).Replace('\\', '/');
    }

    public HashSet<string> Files { get; } = [];

    /// <summary>With the package's own one, "".</summary>
    public HashSet<string> Folders { get; } = [""];

    /// <summary>By their path in their folder, without extension.</summary>
    public Dictionary<string, string> Resources { get; } = [];
}
