using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>
/// Identifies a file by its root folder, the folders below it, its name and its extension. It is only converted to a path when a
/// file operation runs, so the same kind of value works for package, resources, saved data and caches.
/// </summary>
public readonly struct ZoHostFilePath : IEquatable<ZoHostFilePath>
{
    /// <exception cref="Exception">An argument is invalid. The message gives the reason.</exception>
    public ZoHostFilePath(ZoHostFolderTypes loc, string relativeFolders, string fileName, string fileExtension, string? assetBundleName = null)
    {
        string? problem = ValidateConstructorParams(relativeFolders, fileName, fileExtension, loc);
        if (problem is not null)
            throw new Exception(problem);

        FolderType = loc;
        RelativeFolders = ZoFileUtils.EnsureRelativePath(relativeFolders);
        FileName = fileName;
        FileExtension = ZoFileUtils.EnsureRelativePath(fileExtension);
        FileNameWithExtension = fileName + fileExtension;
        AssetBundleName = assetBundleName;
    }

    public ZoHostFolderTypes FolderType { get; }

    /// <summary>Never rooted, and "" for a file directly in its root folder.</summary>
    public string RelativeFolders { get; }

    public string FileName { get; }

    /// <summary>With the dot: ".zoconfig".</summary>
    public string FileExtension { get; }

    public string FileNameWithExtension { get; }

    /// <summary>The bundle that contains the file, if any. Comparisons ignore it.</summary>
    public string? AssetBundleName { get; }

    /// <summary>Returns the reason why these arguments are invalid, or null.</summary>
    public static string? ValidateConstructorParams(string? relativeFolders, string? fileName, string? fileExtension, ZoHostFolderTypes loc)
    {
        if (relativeFolders is null)
            return "Expected relativeFolders to not be null.";
        if (ZoApplication.IsEditor && Path.IsPathRooted(relativeFolders))
            return "relativeFolders path should not be rooted (remove any '/' from the start)";
        bool mayBeAssets = loc is ZoHostFolderTypes.PersistentDataPath or ZoHostFolderTypes.TemporaryCachePath or ZoHostFolderTypes.Project;
        if (!mayBeAssets && relativeFolders is "Assets" or "Assets/")
            return "Do not include the \"Assets\" folder in the path";
        if (fileName is null)
            return "Expected fileName to not be null.";
        if (Path.IsPathRooted(fileName))
            return "fileName should not be rooted (remove any '/' from the start)";
        return fileExtension is null ? "Expected fileExtension to not be null." : null;
    }

    /// <summary>
    /// Joins the parts like .NET does, but with "/" everywhere. A later part that is rooted replaces all earlier ones.
    /// </summary>
    public static string Combine(string path1, string path2, string? path3 = null, string? path4 = null)
    {
        string path = Path.Combine(path1, path2);
        if (path3 is not null)
            path = Path.Combine(path, path3);
        if (path4 is not null)
            path = Path.Combine(path, path4);
        return path.Replace('\\', '/');
    }

    /// <summary>
    /// The path in the format of the folder type's reader: without extension for resources, below the package for shipped files,
    /// and complete for all others.
    /// </summary>
    /// <exception cref="UnauthorizedAccessException">The path would leave the folder that the game may write to.</exception>
    public string GetPath()
    {
        switch (FolderType)
        {
            case ZoHostFolderTypes.Resources:
                return Combine(RelativeFolders, FileName);
            case ZoHostFolderTypes.StreamingAssets:
                return Combine(RelativeFolders, FileNameWithExtension);
            case ZoHostFolderTypes.PersistentDataPath:
                return Within(GameHost.Current.Files.Persistent);
            case ZoHostFolderTypes.TemporaryCachePath:
                return Within(GameHost.Current.Files.Cache);
            case ZoHostFolderTypes.ScenePath:
                return RelativeFolders + "/" + FileNameWithExtension;
            case ZoHostFolderTypes.Project:
                ZoAssert.AssertIsTrue(ZoApplication.IsEditor, "Project folder type can only be used by Editor code.");
                return Combine(ZoFileUtils.GetHostProjectFolderPath(), RelativeFolders, FileNameWithExtension);
            default:
                throw new ArgumentOutOfRangeException(nameof(FolderType), FolderType, null);
        }
    }

    /// <summary>
    /// The path below this folder. Some names come from outside, such as player ids, manifests and addresses, and must not lead
    /// out of it.
    /// </summary>
    internal string Within(string folder)
    {
        string path = Combine(folder, RelativeFolders, FileNameWithExtension);
        string root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        bool isRoot = RelativeFolders.Length == 0 && FileNameWithExtension.Length == 0;
        if (!isRoot && !Path.GetFullPath(path).StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            throw new UnauthorizedAccessException($"Path leaves its folder: {path}, expected a file below {folder}");
        return path;
    }

    public bool IsWritableAtRuntime() => FolderType is ZoHostFolderTypes.PersistentDataPath or ZoHostFolderTypes.TemporaryCachePath;

    /// <summary>True for a path that was never set.</summary>
    public bool IsUnset() => RelativeFolders is null || FileName is null || FileExtension is null;

    /// <summary>Returns the same folder and extension with another file name and without a bundle.</summary>
    public ZoHostFilePath CopyWithFileName(string fileName) => new(FolderType, RelativeFolders, fileName, FileExtension);

    public bool Equals(ZoHostFilePath other) =>
        FolderType == other.FolderType && RelativeFolders == other.RelativeFolders && FileName == other.FileName && FileExtension == other.FileExtension;

    public override bool Equals(object? obj) => obj is ZoHostFilePath other && Equals(other);

    public override int GetHashCode() => HashCode.Combine(FolderType, RelativeFolders, FileName, FileExtension);

    public override string ToString() => FolderType == ZoHostFolderTypes.Resources ? "[Resources]/" + GetPath() + FileExtension : GetPath();

    public static bool operator ==(ZoHostFilePath left, ZoHostFilePath right) => left.Equals(right);

    public static bool operator !=(ZoHostFilePath left, ZoHostFilePath right) => !left.Equals(right);
}
