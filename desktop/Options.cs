/*
 * Turns the command line into a record that can't be changed from outside. Read starts from the
 * defaults and replaces the record by a changed copy for each option, so the last of several equal
 * options counts. An unknown word or an unusable value ends it with an ArgumentException, so a
 * caller never gets a half-read record.
 */
using System.Globalization;

namespace Lumbrel.Desktop;

/// <summary>The command line options, all of them for tests and for people who make content.</summary>
internal sealed record Options
{
    public const string Help = """
        Lumbrel, a gem puzzle.

          --package FOLDER   play this package instead of the program's own
          --data FOLDER      keep profile, settings and log there
          --scene PATH       show one scene, such as Assets/Scenes/Menu.host, without starting the game
          --size WxH         size of the window
          --picture FILE     write a finished frame as PNG, then end
          --after SECONDS    when to write it (1)
          --play-test        for the automated play test: print where to press next, until a match has ended
          --start-test       for bench/start: print when the first picture is shown and when the menu reacts
          --help             this text
        """;

    /// <summary>
    /// Constants, so that the patterns in RunsByItself and Read can use them.
    /// </summary>
    private const string Separator = "x", PlayTestWord = "--play-test", StartTestWord = "--start-test", PictureWord = "--picture";

    public string? Package { get; private init; }

    public string? Data { get; private init; }

    /// <summary>
    /// Kept as typed, while the other paths are made absolute from the working directory during
    /// Read.
    /// </summary>
    public string? Scene { get; private init; }

    public string? Picture { get; private init; }

    public double After { get; private init; } = 1;

    /// <summary>
    /// Keeps its default without --size. A size that was given is at least 1 by 1.
    /// </summary>
    public WindowPlace Size { get; private init; }

    public bool IsPlayTest { get; private init; }

    public bool IsStartTest { get; private init; }

    public bool WantsHelp { get; private init; }

    /// <summary>Whether a script started the program. Can be asked even if the options are invalid.</summary>
    public static bool RunsByItself(string[] words) => Array.Exists(words, static word => word is PlayTestWord or StartTestWord or PictureWord);

    /// <summary>Throws if an option is invalid, with a message for the player.</summary>
    public static Options Read(ReadOnlySpan<string> words)
    {
        var options = new Options();
        for (int i = 0; i < words.Length; i++)
        {
            // The last word gets an empty value, so a final --data fails its guard and reaches the
            // exception.
            string word = words[i], value = i + 1 < words.Length ? words[i + 1] : "";
            options = word switch
            {
                "--help" => options with { WantsHelp = true },
                PlayTestWord => options with { IsPlayTest = true },
                StartTestWord => options with { IsStartTest = true },
                "--package" when value != "" => options with { Package = Path.GetFullPath(value) },
                "--data" when value != "" => options with { Data = Path.GetFullPath(value) },
                "--scene" when value != "" => options with { Scene = value },
                PictureWord when value != "" => options with { Picture = Path.GetFullPath(value) },
                "--after" when double.TryParse(value, CultureInfo.InvariantCulture, out double seconds) && seconds >= 0 => options with { After = seconds },
                "--size" when TryReadSize(value, out var size) => options with { Size = size },
                _ => throw new ArgumentException($"\"{$"{word} {value}".Trim()}\" isn't a valid option; --help lists them."),
            };
            // An option with a value uses up two words: after --size 800x600 at 0, the loop goes
            // on at 2. A new option without a value must be added here, or the word after it is
            // skipped unread.
            if (word is not ("--help" or PlayTestWord or StartTestWord))
                i++;
        }
        return options;
    }

    private static bool TryReadSize(string text, out WindowPlace size)
    {
        var parts = text.Split(Separator);
        size = default;
        // 800x, 0x600 and numbers too large for an int are refused. Only a small x separates the
        // parts.
        if (parts.Length != 2 || !int.TryParse(parts[0], CultureInfo.InvariantCulture, out int width)
            || !int.TryParse(parts[1], CultureInfo.InvariantCulture, out int height) || width < 1 || height < 1)
            return false;
        size = new WindowPlace(width, height, false);
        return true;
    }
}
