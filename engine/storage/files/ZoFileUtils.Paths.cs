using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

public static partial class ZoFileUtils
{
    public static char[] PathSeps { get; } = ['\\', '/'];

    /// <summary>Appends the files of the folder, then those of its subfolders, to the result.</summary>
    public static List<string> FindFiles(string folderPath, bool includeSubfolders, string? searchPattern, List<string>? result = null)
    {
        result ??= [];
        result.AddRange(Directory.EnumerateFiles(folderPath, searchPattern ?? "*"));
        if (includeSubfolders)
            foreach (string folder in Directory.EnumerateDirectories(folderPath))
                FindFiles(folder, true, searchPattern, result);
        return result;
    }

    public static List<string> FindFiles(string[] searchFolders, bool includeSubfolders, string? searchPattern, List<string>? result = null)
    {
        result ??= [];
        foreach (string folder in searchFolders)
            FindFiles(folder, includeSubfolders, searchPattern, result);
        return result;
    }

    /// <summary>One pass for each pattern: a file that matches two is listed twice.</summary>
    public static List<string> FindFiles(string folderPath, bool includeSubfolders, string[]? searchPatterns, List<string>? result = null)
    {
        result ??= [];
        foreach (string? pattern in searchPatterns ?? [null!])
            FindFiles(folderPath, includeSubfolders, pattern, result);
        return result;
    }

    public static List<string> FindFiles(string[] searchFolders, bool includeSubfolders, string[]? searchPatterns, List<string>? result = null)
    {
        result ??= [];
        foreach (string folder in searchFolders)
            FindFiles(folder, includeSubfolders, searchPatterns, result);
        return result;
    }

    /// <summary>Removes the files whose own name begins with a dot.</summary>
    public static List<string>? StripHiddenFromPathList(List<string>? list)
    {
        list?.RemoveAll(path => Path.GetFileName(UnixPath(path)).StartsWith('.'));
        return list;
    }

    public static List<string>? StripPathsFromPathList(List<string>? list) => StripHiddenFromPathList(Replace(list, Path.GetFileName));

    public static List<string>? GetBareFilenamesFromPathList(List<string>? list) => Replace(StripPathsFromPathList(list), Path.GetFileNameWithoutExtension);

    /// <summary>"" for null; a rooted path loses its root.</summary>
    public static string EnsureRelativePath(string? path)
    {
        if (path is null)
            return "";
        while (Path.IsPathRooted(path))
            path = path[Path.GetPathRoot(path)!.Length..];
        return path;
    }

    public static string UnixPath(string path) => path.Replace('\\', '/');

    public static string PlatformPath(string path) => UnixPath(path).Replace('/', Path.DirectorySeparatorChar);

    public static string[] GetPathComponents(string path) => path.Split(PathSeps, StringSplitOptions.RemoveEmptyEntries);

    public static bool PathContainsComponent(string? path, string[]? components, bool ignoreCase)
    {
        if (path is null || components is null)
            return false;
        var comparer = ignoreCase ? StringComparer.InvariantCultureIgnoreCase : StringComparer.Ordinal;
        return GetPathComponents(path).Any(part => components.Contains(part, comparer));
    }

    /// <summary>What follows the first folder of this name, with it or without; a path without it stays as it is.</summary>
    public static string TruncatePath(string path, string folderName, bool includeFolder)
    {
        ZoAssert.AssertIsNotNull(path);
        ZoAssert.AssertIsNotNull(folderName);
        string[] parts = GetPathComponents(path);
        int index = Array.IndexOf(parts, folderName);
        return index < 0 ? path : string.Join('/', parts[(includeFolder ? index : index + 1)..]);
    }

    public static string TruncatePathToAssetsFolder(string path) => TruncatePath(path, "Assets", includeFolder: true);

    /// <summary>Turns a path of the project into the form that paths of the package, of resources and of scenes have.</summary>
    public static string ConformEditorPathsToRelative(string path, bool forceToProject = false)
    {
        ZoAssert.AssertIsNotNull(path);
        string[] parts = GetPathComponents(path);
        if (!forceToProject)
            foreach (string root in new[] { "StreamingAssets", "Resources" })
                if (parts.Contains(root))
                    return TruncatePath(path, root, includeFolder: false);
        return TruncatePathToAssetsFolder(path);
    }

    /// <summary>Where the program lies: there is no authoring project around a running game.</summary>
    public static string GetHostProjectFolderPath() => Path.TrimEndingDirectorySeparator(GameHost.Current.Files.Program);

    public static string GetBuildArtifactsDocsPath() => ZoHostFilePath.Combine(GetHostProjectFolderPath(), "BuildArtifacts", "Docs");

    public static string AbsolutePathToRelativeToProjectFolder(string absolutePath)
    {
        string folder = GetHostProjectFolderPath();
        return absolutePath.StartsWith(folder, StringComparison.Ordinal) && absolutePath.Length > folder.Length ? absolutePath[(folder.Length + 1)..] : absolutePath;
    }

    public static bool IsPathRelativeToProjectFolder(string path)
    {
        ZoAssert.AssertIsNotNull(path);
        return path.StartsWith("Assets/", StringComparison.Ordinal) || path.StartsWith("Assets\\", StringComparison.Ordinal);
    }

    /// <summary>The way from the folder to the file.</summary>
    public static string GetRelativePath(string filespec, string folder) => Path.GetRelativePath(PlatformPath(folder), PlatformPath(filespec));

    private static List<string>? Replace(List<string>? list, Func<string, string?> part)
    {
        for (int i = 0; i < list?.Count; i++)
            list[i] = part(UnixPath(list[i])) ?? "";
        return list;
    }
}
