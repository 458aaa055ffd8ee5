using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

public static partial class ZoFileUtils
{
    public static char[] PathSeps { get; } = ['\\', '/'];

    /// <summary>Adds the files of the folder to the result, then those of its subfolders.</summary>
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

    /// <summary>Searches once per pattern, so a file that matches two patterns is listed twice.</summary>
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

    /// <summary>Removes files with a name that begins with a dot.</summary>
    public static List<string>? StripHiddenFromPathList(List<string>? list)
    {
        list?.RemoveAll(path => Path.GetFileName(UnixPath(path)).StartsWith('.'));
        return list;
    }

    public static List<string>? StripPathsFromPathList(List<string>? list) => StripHiddenFromPathList(Replace(list, Path.GetFileName));

    public static List<string>? GetBareFilenamesFromPathList(List<string>? list) => Replace(StripPathsFromPathList(list), Path.GetFileNameWithoutExtension);

    /// <summary>Returns "" for null, and removes the root of a rooted path.</summary>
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

    /// <summary>
    /// Returns the part of the path after the first folder of this name, with or without that folder. A path without the folder
    /// stays unchanged.
    /// </summary>
    public static string TruncatePath(string path, string folderName, bool includeFolder)
    {
        ZoAssert.AssertIsNotNull(path);
        ZoAssert.AssertIsNotNull(folderName);
        string[] parts = GetPathComponents(path);
        int index = Array.IndexOf(parts, folderName);
        return index < 0 ? path : string.Join('/', parts[(includeFolder ? index : index + 1)..]);
    }

    public static string TruncatePathToAssetsFolder(string path) => TruncatePath(path, "Assets", includeFolder: true);

    /// <summary>Converts a path of the project to the format of paths in the package, in the resources and of scenes.</summary>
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

    /// <summary>The program's folder, because a running game has no authoring project around it.</summary>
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

    /// <summary>The relative path from the folder to the file.</summary>
    public static string GetRelativePath(string filespec, string folder) => Path.GetRelativePath(PlatformPath(folder), PlatformPath(filespec));

    private static List<string>? Replace(List<string>? list, Func<string, string?> part)
    {
        for (int i = 0; i < list?.Count; i++)
            list[i] = part(UnixPath(list[i])) ?? "";
        return list;
    }
}
