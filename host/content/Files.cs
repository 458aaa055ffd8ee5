using System.Collections.Concurrent;

namespace Zorlane.Host;

/// <summary>The game's folders, and the files of its package. May be used from any thread.</summary>
public sealed class Files
{
    /// <summary>
    /// In milliseconds. Virus scanners, backups and synchronised folders briefly lock files, and Windows refuses other access
    /// during that time.
    /// </summary>
    private const int PauseWhileBusy = 20;

    private const int TriesToRead = 50;
    private const int TriesToReplace = 10;
    private const int TriesToSave = 5, TriesAtTheEnd = 50;

    /// <summary>
    /// Files that stayed busy during all attempts. They are tried only once until that succeeds: a lock of a minute must not stop the
    /// game at each save.
    /// </summary>
    private static readonly ConcurrentDictionary<string, bool> _stayedBusy = new(StringComparer.Ordinal);

    private static readonly EnumerationOptions _whateverCanBeRead = new() { RecurseSubdirectories = true, IgnoreInaccessible = true, AttributesToSkip = FileAttributes.None };

    private readonly HostDevices _devices;
    private volatile PackageIndex? _index;

    internal Files(HostDevices devices)
    {
        _devices = devices;
        Package = Path.GetFullPath(devices.PackageFolder);
    }

    public string Package { get; }

    /// <summary>The folder for data that is kept between runs. Created at the first access, like Cache.</summary>
    public string Persistent => field ??= Tidy(Directory.CreateDirectory(_devices.PersistentFolder).FullName);

    /// <summary>
    /// The folder for data that may be deleted at any time between two runs. If it can't be created, the game goes on without what is
    /// kept there.
    /// </summary>
    public string Cache => field ??= CreateIfPossible(_devices.CacheFolder);

    public string Program => AppContext.BaseDirectory;

    public long FreeMegabytes => new DriveInfo(Persistent).AvailableFreeSpace / 1_000_000;

    /// <summary>Waits the given milliseconds before a busy file is tried again. Replaced in tests, so that no time passes.</summary>
    public static Action<int> Pause { get; set; } = Thread.Sleep;

    internal PackageIndex Index => _index ??= new PackageIndex(Package);

    /// <summary>Package paths are written with "/" and in their exact case on every system.</summary>
    public bool Has(string packagePath) => Index.Files.Contains(packagePath);

    public bool HasFolder(string packagePath) => Index.Folders.Contains(packagePath.TrimEnd('/'));

    public string ReadText(string packagePath)
    {
        string file = Locate(packagePath);
        return WhenFree(file, File.ReadAllText);
    }

    /// <summary>To be called after files were added to the package or removed from it.</summary>
    public void Rescan() => _index = null;

    /// <summary>True if the exception means that a file can't be accessed, as opposed to damaged content.</summary>
    public static bool IsUnavailable(Exception? exception) => exception is IOException or UnauthorizedAccessException;

    /// <summary>
    /// Opens or reads a file. While another program holds it, the attempt is repeated for about a second. A file that the player
    /// has no permission to read fails at once: it won't become readable, and each save would block the game.
    /// </summary>
    public static T WhenFree<T>(string file, Func<string, T> use) => Retry(file, () => use(file), TriesToRead, static failure => failure is IOException);

    /// <summary>Moves a file, replacing the target. Retries for a moment while another program reads the target.</summary>
    public static void Move(string file, string target) => Move(file, target, TriesToReplace);

    /// <summary>Writes a file completely or not at all: a reader, even after a crash, finds either the old content or the new.</summary>
    public static void Replace(string file, ReadOnlySpan<byte> content) => Replace(file, content, TriesToReplace, notBefore: default);

    /// <summary>
    /// Like <see cref="Replace(string, ReadOnlySpan{byte})"/>, for a file that others hold only for a moment, such as a scanner that
    /// looks at new files. Each call waits for them, and longer while the game ends, since no other save follows.
    /// </summary>
    /// <param name="notBefore">The least time of the file's last change. It counts if the clock was set back.</param>
    internal static void Replace(string file, ReadOnlySpan<byte> content, DateTime notBefore)
    {
        _stayedBusy.TryRemove(file, out _);
        Replace(file, content, GameHost.CurrentIfAny is { IsEnding: true } ? TriesAtTheEnd : TriesToSave, notBefore);
    }

    private static void Replace(string file, ReadOnlySpan<byte> content, int tries, DateTime notBefore)
    {
        string made = $"{file}.{Environment.ProcessId}-{Environment.CurrentManagedThreadId}.new";
        try
        {
            using (var stream = new FileStream(made, FileMode.Create, FileAccess.Write))
            {
                stream.Write(content);
                stream.Flush(flushToDisk: true);
                if (DateTime.UtcNow < notBefore)
                    File.SetLastWriteTimeUtc(stream.SafeFileHandle, notBefore);
            }
            Move(made, file, tries);
        }
        catch
        {
            File.Delete(made);
            throw;
        }
    }

    /// <summary>Returns the package path of the file in "Resources" with this name, or null.</summary>
    public string? FindResource(string pathWithoutExtension) => Index.Resources.GetValueOrDefault(pathWithoutExtension);

    internal string Locate(string packagePath) => Has(packagePath)
        ? Path.Combine(Package, packagePath)
        : throw new FileNotFoundException($"The package has no file \"{packagePath}\".", packagePath);

    private static void Move(string file, string target, int tries) => Retry(
        target,
        () =>
        {
            File.Move(file, target, overwrite: true);
            return true;
        },
        tries,
        IsUnavailable);

    private static T Retry<T>(string file, Func<T> attempt, int tries, Predicate<Exception> mayPass)
    {
        if (_stayedBusy.ContainsKey(file))
            tries = 1;
        while (true)
        {
            try
            {
                var result = attempt();
                _stayedBusy.TryRemove(file, out _);
                return result;
            }
            catch (Exception e) when (mayPass(e) && e is not (FileNotFoundException or DirectoryNotFoundException or PathTooLongException))
            {
                if (--tries <= 0)
                {
                    _stayedBusy[file] = true;
                    throw;
                }
                Pause(PauseWhileBusy);
            }
        }
    }

    private static string CreateIfPossible(string folder)
    {
        try
        {
            return Directory.CreateDirectory(folder).FullName;
        }
        catch (Exception e) when (IsUnavailable(e))
        {
            return Path.GetFullPath(folder);
        }
    }

    /// <summary>
    /// Deletes temporary files of saves that were interrupted, and completes saves that had to wait for another program. Temporary files
    /// younger than a minute may belong to another running game.
    /// </summary>
    private static string Tidy(string folder)
    {
        try
        {
            foreach (string left in Directory.EnumerateFiles(folder, "*.*-*.new", _whateverCanBeRead))
                DeleteIfOld(left);
            foreach (string waiting in Directory.GetFiles(folder, "*" + SavedFile.Next, _whateverCanBeRead))
                SavedFile.Settle(waiting[..^SavedFile.Next.Length]);
        }
        catch (Exception e) when (IsUnavailable(e))
        {
            // Files that stay do no harm.
        }
        return folder;
    }

    private static void DeleteIfOld(string file)
    {
        try
        {
            if (File.GetLastWriteTimeUtc(file) < DateTime.UtcNow.AddMinutes(-1))
                File.Delete(file);
        }
        catch (Exception e) when (IsUnavailable(e))
        {
            // The others are deleted nevertheless.
        }
    }
}
