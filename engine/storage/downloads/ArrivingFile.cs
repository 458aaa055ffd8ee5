namespace Zorlane.Engine.Storage;

/// <summary>
/// A file that is being downloaded. A hidden file beside it stores the address and version of its bytes, so that a later transfer
/// only continues the same file, even after a restart of the game.
/// </summary>
internal sealed class ArrivingFile(string path, string url)
{
    private readonly string _note = NoteOf(path);

    /// <summary>The number of bytes of this version that have already arrived.</summary>
    public long CountOf(string? version)
    {
        bool isSame = version is not null && File.Exists(path) && File.Exists(_note) && File.ReadAllText(_note) == Describe(version);
        return isSame ? new FileInfo(path).Length : 0;
    }

    public FileStream Begin(string? version)
    {
        var file = Open(FileMode.Create);
        File.Delete(_note);
        if (version is not null)
            File.WriteAllText(_note, Describe(version));
        return file;
    }

    public FileStream GoOn() => Open(FileMode.Append);

    public void Delete()
    {
        ZoFileUtils.DeleteFileIfExists(path);
        File.Delete(_note);
    }

    /// <summary>Deletes the hidden file once the download is complete.</summary>
    public static void Forget(string path) => File.Delete(NoteOf(path));

    /// <summary>The stream has no buffer, because that would only copy the data once more.</summary>
    private FileStream Open(FileMode mode)
    {
        ZoFileUtils.EnsureFolderPathExistsForFile(path);
        return new FileStream(path, mode, FileAccess.Write, FileShare.Read, bufferSize: 0);
    }

    private string Describe(string version) => url + "\n" + version;

    private static string NoteOf(string path) => Path.Combine(Path.GetDirectoryName(path) ?? "", "." + Path.GetFileName(path) + ".version");
}
