using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>Creates the log of this run and keeps that of the previous one beside it.</summary>
internal static class LogFile
{
    private const string Name = "log.txt", Before = "log-before.txt", Instead = "log-2.txt";

    /// <param name="folder">The folder for the logs.</param>
    /// <param name="file">The log's path, or null if there is none. The name differs while another program holds the old log.</param>
    public static TextWriter Open(string folder, out string? file)
    {
        foreach (string name in (string[])[Name, Instead])
        {
            file = Path.Combine(folder, name);
            try
            {
                if (name == Name && File.Exists(file))
                    File.Move(file, Path.Combine(folder, Before), overwrite: true);
                return Create(file);
            }
            catch (Exception e) when (Files.IsUnavailable(e))
            {
                // The game is played without a log rather than not at all.
            }
        }
        file = null;
        return TextWriter.Null;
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
