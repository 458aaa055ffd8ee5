namespace Lumbrel.Desktop;

/// <summary>The log of this run; that of the one before is kept beside it.</summary>
internal static class LogFile
{
    public const string Name = "log.txt";

    public static TextWriter Open(string folder)
    {
        string file = Path.Combine(folder, Name);
        try
        {
            if (File.Exists(file))
                File.Move(file, Path.Combine(folder, "log-before.txt"), overwrite: true);
            return new StreamWriter(file) { AutoFlush = true };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A second game at the same time, or a full disk: no reason not to play.
            return TextWriter.Null;
        }
    }
}
