namespace Lumbrel.Desktop;

/// <summary>Creates the log of this run and keeps that of the previous one beside it.</summary>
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
            // A full disk must not prevent playing.
            return TextWriter.Null;
        }
    }
}
