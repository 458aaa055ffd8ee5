namespace Lumbrel.Desktop;

/// <summary>The folder in which the game keeps profile, cache, log and window size.</summary>
internal sealed class DataFolder
{
    /// <summary>Creates the folders and writes into them, so that a player is informed at once if nothing can be saved.</summary>
    /// <exception cref="IOException">A folder can't be created or written.</exception>
    /// <exception cref="UnauthorizedAccessException">A folder can't be created or written.</exception>
    public DataFolder(string location)
    {
        Location = location;
        foreach (string folder in (string[])[Profile, Cache])
        {
            Directory.CreateDirectory(folder);
            File.Create(Path.Combine(folder, $".{Environment.ProcessId}"), 1, FileOptions.DeleteOnClose).Dispose();
        }
    }

    public string Location { get; }
    public string Profile => Path.Combine(Location, "Profile");
    public string Cache => Path.Combine(Location, "Cache");
    public string Log => Path.Combine(Location, LogFile.Name);
    public string WindowPlace => Path.Combine(Location, "window.json");

    /// <summary>Returns the system's folder for a player's data, unless a folder is given.</summary>
    public static string Choose(string? given, string title) => given
        ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), title);
}
