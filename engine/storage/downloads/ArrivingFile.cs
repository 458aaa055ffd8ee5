namespace Zorlane.Engine.Storage;

/// <summary>
/// A file that is being downloaded. A hidden note beside it tells which version of which address its bytes belong to, so
/// that a later transfer goes on with the same file only, also after the game was closed in the middle.
/// </summary>
internal sealed class ArrivingFile(string path, string url)
{
    private readonly string _note = NoteOf(path);

    /// <summary>How many bytes of this version are there already.</summary>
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

    /// <summary>The file is whole and goes elsewhere.</summary>
    public static void Forget(string path) => File.Delete(NoteOf(path));

    /// <summary>Pieces go straight to the system: a buffer in between would only copy them.</summary>
    private FileStream Open(FileMode mode)
    {
        ZoFileUtils.EnsureFolderPathExistsForFile(path);
        return new FileStream(path, mode, FileAccess.Write, FileShare.Read, bufferSize: 0);
    }

    private string Describe(string version) => url + "\n" + version;

    private static string NoteOf(string path) => Path.Combine(Path.GetDirectoryName(path) ?? "", "." + Path.GetFileName(path) + ".version");
}
