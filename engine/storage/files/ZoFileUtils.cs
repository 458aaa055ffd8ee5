using System.Security.Cryptography;
using System.Text;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>
/// The only class that accesses files. Operations on a <see cref="ZoHostFilePath"/> choose the right medium for its folder type.
/// Operations on plain text paths use the file system.
/// </summary>
public static partial class ZoFileUtils
{
    private static readonly UTF8Encoding _withMark = new(encoderShouldEmitUTF8Identifier: true);
    private static readonly UTF8Encoding _withoutMark = new(encoderShouldEmitUTF8Identifier: false);

    private static Files Files => GameHost.Current.Files;

    public static bool FileExists(ZoHostFilePath path) => path.FolderType switch
    {
        ZoHostFolderTypes.StreamingAssets => Files.Has(path.GetPath()),
        ZoHostFolderTypes.Resources => Files.FindResource(path.GetPath()) is not null,
        _ => SavedFile.Exists(path.GetPath()),
    };

    public static bool FileExists(string? path) => path is not null && SavedFile.Exists(path);

    public static bool FolderExists(ZoHostFilePath path) => path.FolderType switch
    {
        ZoHostFolderTypes.StreamingAssets => Files.HasFolder(path.GetPath()),
        ZoHostFolderTypes.Resources => FileExists(path),
        _ => Directory.Exists(path.GetPath()),
    };

    /// <summary>The size in bytes, or 0 if there is no such file.</summary>
    public static long FileSize(string path)
    {
        var file = new FileInfo(path);
        return file.Exists ? file.Length : 0;
    }

    /// <summary>Returns the whole text without a byte-order mark.</summary>
    /// <exception cref="Exception">The file doesn't exist or can't be read.</exception>
    public static string LoadTextFile(ZoHostFilePath path)
    {
        try
        {
            return path.FolderType switch
            {
                ZoHostFolderTypes.StreamingAssets => Files.ReadText(path.GetPath()),
                ZoHostFolderTypes.Resources => Files.ReadText(Files.FindResource(path.GetPath()) ?? throw new FileNotFoundException()),
                _ => Files.WhenFree(SavedFile.Find(path.GetPath()), File.ReadAllText),
            };
        }
        catch (Exception failure)
        {
            throw new Exception("Could not load file at path: " + path, failure);
        }
    }

    /// <exception cref="Exception">The bundle doesn't exist or can't be read.</exception>
    public static Bundle LoadAssetBundle(ZoHostFilePath path) =>
        OpenBundle(path, GameHost.Current.Assets.Open, "Could not load Asset Bundle at path: ");

    /// <exception cref="Exception">The load can't be started.</exception>
    public static Operation<Bundle> LoadAssetBundleAsync(ZoHostFilePath path) =>
        OpenBundle(path, GameHost.Current.Assets.OpenInBackground, "Could not start async load of Asset Bundle at path: ");

    /// <summary>Loads an asset from the resources. Returns null if there is none.</summary>
    public static T? LoadScriptableObject<T>(ZoHostFilePath path) where T : Asset
    {
        if (path.FolderType != ZoHostFolderTypes.Resources)
        {
            ZoAssert.AssertIsTrue(false, "Can only load ScriptableObject at runtime from a Resources folder.  Tried instead from path: {0}", path.GetPath());
            return null;
        }

        try
        {
            string? file = Files.FindResource(path.GetPath());
            var found = file is null ? null : GameHost.Current.Assets.Load<T>(file);
            ZoAssert.AssertIsNotNull(found, "ScriptableObject was not found at path: {0}", path.GetPath());
            return found;
        }
        catch (Exception failure)
        {
            throw new Exception("Could not load file at path: " + path, failure);
        }
    }

    /// <summary>
    /// The path to which a change of this file is written. Normally only saved data and caches change. Tools that set up a build
    /// also write into the package, and for them this is the package, not the working folder.
    /// </summary>
    public static string GetWritableFilePath(ZoHostFilePath path)
    {
        ZoAssert.AssertIsTrue(path.IsWritableAtRuntime(), "Path is not writable at runtime: {0}", path);
        return FileSystemPath(path);
    }

    /// <summary>Replaces the file completely or not at all, so that a crash never leaves half of it. The folder must exist.</summary>
    public static void WriteTextFile(ZoHostFilePath path, string text, bool verbose = false)
    {
        Write(GetWritableFilePath(path), text, _withMark, verbose, isInPackage: path.FolderType == ZoHostFolderTypes.StreamingAssets);
        NoticeChange(path);
    }

    /// <inheritdoc cref="WriteTextFile(ZoHostFilePath, string, bool)"/>
    public static void WriteTextFile(string path, string text, bool verbose = false) => WriteTextFile(path, text, _withMark, verbose);

    /// <inheritdoc cref="WriteTextFile(ZoHostFilePath, string, bool)"/>
    public static void WriteTextFile(string path, string text, UTF8Encoding encoding, bool verbose = false) => Write(path, text, encoding, verbose, isInPackage: false);

    public static void WriteTextFileWithoutBom(string path, string text, bool verbose = false) => WriteTextFile(path, text, _withoutMark, verbose);

    /// <summary>Returns whether the file existed.</summary>
    public static bool DeleteFileIfExists(ZoHostFilePath path, bool verbose = false)
    {
        if (!FileExists(path))
            return false;
        if (verbose)
            ZoDebug.LogProd("Deleting file at path=" + path);
        SavedFile.Delete(GetWritableFilePath(path));
        NoticeChange(path);
        return true;
    }

    /// <inheritdoc cref="DeleteFileIfExists(ZoHostFilePath, bool)"/>
    public static bool DeleteFileIfExists(string path, bool verbose = false)
    {
        if (!FileExists(path))
            return false;
        if (verbose)
            ZoDebug.LogProd("Deleting file at path=" + path);
        SavedFile.Delete(path);
        return true;
    }

    public static void DeleteFilesInPathList(List<string>? list, bool verbose = false)
    {
        foreach (string path in list ?? [])
            DeleteFileIfExists(path, verbose);
    }

    /// <summary>Moves the file and replaces any file at the destination. Does nothing without a source.</summary>
    public static void MoveFile(ZoHostFilePath source, ZoHostFilePath dest, bool verbose = false)
    {
        if (!FileExists(source))
            return;
        if (verbose)
        {
            ZoDebug.LogProd("Moving file from {0} to {1}", source, dest);
            if (FileExists(dest))
                ZoDebug.LogProd("Deleting file at path=" + dest);
        }
        SavedFile.Move(GetWritableFilePath(source), GetWritableFilePath(dest));
        NoticeChange(source);
        NoticeChange(dest);
    }

    /// <inheritdoc cref="MoveFile(ZoHostFilePath, ZoHostFilePath, bool)"/>
    public static void MoveFile(string source, string dest, bool verbose = false)
    {
        if (!FileExists(source))
            return;
        if (verbose)
        {
            ZoDebug.LogProd("Moving file from {0} to {1}", source, dest);
            if (FileExists(dest))
                ZoDebug.LogProd("Deleting file at path=" + dest);
        }
        SavedFile.Move(source, dest);
    }

    public static void CopyFile(ZoHostFilePath source, ZoHostFilePath dest, bool verbose = false)
    {
        if (verbose)
            ZoDebug.LogProd("Copy file from {0} to {1}", source, dest);
        SavedFile.Copy(GetWritableFilePath(source), GetWritableFilePath(dest));
        NoticeChange(dest);
    }

    public static void CopyFile(string source, string dest, bool verbose = false)
    {
        if (verbose)
            ZoDebug.LogProd("Copy file from {0} to {1}", source, dest);
        SavedFile.Copy(source, dest);
    }

    /// <summary>Copies files whose paths are relative to both folders. The first failure ends the copying.</summary>
    public static void CopyFilesFolderToFolder(IEnumerable<string> files, string srcBasePath, string dstBasePath)
    {
        foreach (string file in files)
        {
            string target = ZoHostFilePath.Combine(dstBasePath, file);
            EnsureFolderPathExistsForFile(target);
            CopyFile(ZoHostFilePath.Combine(srcBasePath, file), target, verbose: true);
        }
    }

    public static void EnsureFolderPathExistsForFile(ZoHostFilePath path) => EnsureFolderPathExistsForFile(GetWritableFilePath(path));

    public static void EnsureFolderPathExistsForFile(string filePath)
    {
        ZoAssert.AssertIsNotNull(filePath);
        ZoAssert.AssertIsFalse(Directory.Exists(filePath), "File path points to a directory instead of a file: " + filePath);
        if (File.Exists(filePath))
            return;
        string? folder = Path.GetDirectoryName(filePath);
        ZoAssert.AssertIsNotNull(folder, "Could not get directory name from file path={0}", filePath);
        if (!string.IsNullOrEmpty(folder))
            Directory.CreateDirectory(folder);
    }

    public static void EnsureFolderExists(string folderPath)
    {
        ZoAssert.AssertIsNotNull(folderPath);
        ZoAssert.AssertIsFalse(File.Exists(folderPath), "Folder path points to a file instead of a directory: " + folderPath);
        Directory.CreateDirectory(folderPath);
    }

    /// <summary>The MD5 digest of the file as 32 lower-case hexadecimal digits.</summary>
    public static string FileMd5(string filename)
    {
        using var file = File.OpenRead(filename);
        return Convert.ToHexStringLower(MD5.HashData(file));
    }

    private static T OpenBundle<T>(ZoHostFilePath path, Func<string, T> open, string failureText)
    {
        try
        {
            if (path.FolderType == ZoHostFolderTypes.Resources)
                throw new NotSupportedException("Loading asset bundles from Resources is not implemented.");
            return open(FileSystemPath(path));
        }
        catch (Exception failure)
        {
            throw new Exception(failureText + path, failure);
        }
    }

    private static string FileSystemPath(ZoHostFilePath path) =>
        path.FolderType == ZoHostFolderTypes.StreamingAssets ? path.Within(Files.Package) : path.GetPath();

    /// <summary>Only saved data may wait beside its file until another program releases that: the package is read by exact names.</summary>
    private static void Write(string path, string text, UTF8Encoding encoding, bool verbose, bool isInPackage)
    {
        if (verbose)
            ZoDebug.LogProd("Writing file to path=" + path);
        byte[] content = [.. encoding.Preamble, .. encoding.GetBytes(text)];
        if (isInPackage)
            Files.Replace(path, content);
        else
            SavedFile.Write(path, content);
    }

    private static void NoticeChange(ZoHostFilePath path)
    {
        if (path.FolderType == ZoHostFolderTypes.StreamingAssets)
            Files.Rescan();
    }
}
