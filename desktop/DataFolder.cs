using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>The folder for profile, cache, log and window size.</summary>
internal sealed class DataFolder : IDisposable
{
    private const int PauseWhileTaken = 20, TriesToTake = 100;

    /// <summary>In bytes. Profile, preferences and a new copy of each need less.</summary>
    private const int RoomToSave = 65536;

    /// <summary>The operating system's code for a file that another program has locked: on Windows, on Linux, on macOS and the BSDs.</summary>
    private static readonly int[] _isLocked = [unchecked((int)0x80070020), 11, 35];

    private FileStream? _lock;

    /// <summary>
    /// Creates the folder for saved data and writes a test file there, so that the player learns at once if nothing can be saved. The
    /// file has some content, because an empty one fits on a full disk.
    /// </summary>
    /// <exception cref="IOException">The folder can't be created or written to.</exception>
    /// <exception cref="UnauthorizedAccessException">The folder can't be created or written to.</exception>
    public DataFolder(string location)
    {
        Location = location;
        Directory.CreateDirectory(Profile);
        using var test = File.Create(Path.Combine(Profile, $".{Environment.ProcessId}"), 1, FileOptions.DeleteOnClose);
        test.Write(new byte[RoomToSave]);
        test.Flush(flushToDisk: true);
    }

    public string Location { get; }
    public string Profile => Path.Combine(Location, "Profile");
    public string Cache => Path.Combine(Location, "Cache");
    public string WindowPlace => Path.Combine(Location, "window.json");

    /// <summary>
    /// Reserves the folder for this run. Returns false if another game is still using it after two seconds, which leaves one that is
    /// closing the time to save. The operating system ends the reservation with the process, whatever ended that. A folder that can't
    /// be locked is used without a lock.
    /// </summary>
    public bool TryTake()
    {
        for (int tries = TriesToTake; ; tries--)
        {
            try
            {
                _lock = new FileStream(Path.Combine(Location, "running.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
                KeepRoom();
                return true;
            }
            catch (IOException e) when (Array.IndexOf(_isLocked, e.HResult) >= 0)
            {
                if (tries == 0)
                    return false;
                Files.Pause(PauseWhileTaken);
            }
            catch (Exception e) when (Files.IsUnavailable(e))
            {
                return true;
            }
        }
    }

    public void Dispose()
    {
        FreeRoom();
        _lock?.Dispose();
    }

    /// <summary>Returns the given folder, or else the system's folder for application data.</summary>
    public static string Choose(string? given, string title) => given
        ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), title);

    /// <summary>The lock's file takes up room that the saves get if the disk becomes full during the game.</summary>
    private void KeepRoom()
    {
        var noise = new byte[RoomToSave]; // zeros need no room on some disks
        Random.Shared.NextBytes(noise);
        SavedFile.MakeRoom = FreeRoom;
        _lock!.Write(noise);
    }

    private void FreeRoom()
    {
        try
        {
            _lock?.SetLength(0);
        }
        catch (Exception e) when (Files.IsUnavailable(e))
        {
            // The drive may have been removed.
        }
    }
}
