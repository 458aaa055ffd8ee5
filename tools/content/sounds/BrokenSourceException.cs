namespace Lumbrel.Content.Sounds;

/// <summary>A recipe, score or palette that can't be played: where, why and what would be right.</summary>
internal sealed class BrokenSourceException(string file, int line, string place, string message) : Exception(message)
{
    public string File => file;

    public int Line => line;

    public string Place => place;

    /// <summary>Blames the first line that contains the word: for faults that show only while a file is played.</summary>
    public static BrokenSourceException At(string word, string file, string message)
    {
        string[] lines = System.IO.File.ReadAllLines(file);
        return new BrokenSourceException(file, Array.FindIndex(lines, line => line.Contains(word, StringComparison.Ordinal)) + 1, "", message);
    }
}
