namespace Lumbrel.Content.Sounds;

/// <summary>Thrown for a recipe, score or palette that can't be played, with the place, the reason and the correct form.</summary>
internal sealed class BrokenSourceException(string file, int line, string place, string message) : Exception(message)
{
    public string File => file;

    public int Line => line;

    public string Place => place;

    /// <summary>Creates an error that is only found while playing, at the first line that contains the word.</summary>
    public static BrokenSourceException At(string word, string file, string message)
    {
        string[] lines = System.IO.File.ReadAllLines(file);
        return new BrokenSourceException(file, Array.FindIndex(lines, line => line.Contains(word, StringComparison.Ordinal)) + 1, "", message);
    }
}
