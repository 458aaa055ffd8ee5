namespace Lumbrel.Desktop;

/// <summary>The folder for profile, cache, log and window size.</summary>
internal sealed class DataFolder
{
    /// <summary>Creates the folders and writes a test file into each, so that the player learns at once if nothing can be saved.</summary>
    /// <exception cref="IOException">A folder can't be created or written to.</exception>
    /// <exception cref="UnauthorizedAccessException">A folder can't be created or written to.</exception>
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

    /// <summary>Returns the given folder, or else the system's folder for application data.</summary>
    public static string Choose(string? given, string title) => given
        ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), title);
}
