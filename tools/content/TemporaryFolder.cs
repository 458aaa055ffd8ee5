namespace Lumbrel.Content;

/// <summary>
/// A folder for the temporary files of one run. A build that is killed can't delete them, so they don't belong in the system's folder:
/// here, the next run takes the folder over and empties it. Runs at the same time get a folder each.
/// </summary>
internal sealed class TemporaryFolder : IDisposable
{
    private const int MostRuns = 100;

    private readonly FileStream _turn;

    public TemporaryFolder(string parent)
    {
        Directory.CreateDirectory(parent);
        for (int i = 1; ; i++)
        {
            Location = Path.Combine(parent, $"{i}");
            try
            {
                _turn = new FileStream(Location + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
                break;
            }
            catch (IOException) when (i < MostRuns)
            {
                // Taken.
            }
        }
        if (Directory.Exists(Location))
            Directory.Delete(Location, recursive: true);
        Directory.CreateDirectory(Location);
    }

    public string Location { get; }

    public void Dispose() => _turn.Dispose();
}
