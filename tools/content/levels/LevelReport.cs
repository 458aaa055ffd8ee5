using System.Linq;

namespace Lumbrel.Content.Levels;

/// <summary>Plays levels and says in one line each how it went.</summary>
internal static class LevelReport
{
    /// <param name="package">The last one that was made: it has the scores.</param>
    public static void Print(string assets, string package, string[] words)
    {
        using var reader = new LevelReader(package);
        foreach (string file in Directory.EnumerateFiles(Path.Combine(assets, "StreamingAssets/Config/Puzzles"), "*.zoconfig").Order(StringComparer.Ordinal))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            var level = reader.Read(name, File.ReadAllText(file));
            string title = level.LevelName.EnglishText ?? "";
            if (words.Length > 0 && !words.Any(word => (name + " " + title).Contains(word, StringComparison.OrdinalIgnoreCase)))
                continue;
            var trial = new LevelTrial(level);
            Console.WriteLine($"{name} {title,-18} {trial}");
            foreach (var (word, message) in LevelJudge.Find(level, trial))
                Console.WriteLine($"    {word}: {message}");
        }
    }
}
