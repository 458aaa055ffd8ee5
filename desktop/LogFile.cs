using Zorlane.Host;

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
            return Create(file);
        }
        catch (Exception e) when (Files.IsUnavailable(e))
        {
            return TextWriter.Null;
        }
    }

    internal static TextWriter Create(string file) => new StreamWriter(new Lines(file)) { AutoFlush = true };

    /// <summary>
    /// Leaves out what can't be written, because a full disk must not stop the game. There is no buffer: its rest would be written, and
    /// fail again, when the file is closed.
    /// </summary>
    private sealed class Lines(string file) : FileStream(file, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0)
    {
        public override void Write(ReadOnlySpan<byte> buffer)
        {
            try
            {
                base.Write(buffer);
            }
            catch (IOException)
            {
                // The next lines may find room again.
            }
        }
    }
}
