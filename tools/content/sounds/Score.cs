using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Lumbrel.Content.Sounds;

/// <summary>A piece of music, written as text with a line for each part. Those in `Assets/Music` show the form.</summary>
internal sealed class Score
{
    private readonly Dictionary<string, Part> _parts = [];
    private readonly Dictionary<string, double[]> _chords = [];
    private readonly Dictionary<string, Dictionary<string, string[]>> _sections = [];
    private readonly Dictionary<string[], int> _lineOf = [];
    private readonly string _file;
    private string[] _order = [];
    private bool _loops;
    private double _tempo = 100, _swing;
    private int _beats = 4, _seed = 1;

    /// <summary>An instrument's part: Level and Room in decibels, Pan from -1 to 1, and Loose, how far its notes stray, in milliseconds.</summary>
    private sealed record Part(string Instrument, double Level, double Pan, double Room, double Loose);

    /// <summary>A written note: time and length in beats; no pitch means 0 hertz.</summary>
    private readonly record struct Written(double At, double Beats, double Hz, double Force);

    /// <summary>A played note, with the sample at which it starts, and how loud it is heard and sent into the room.</summary>
    private readonly record struct Played(Note Note, int Start, Vector2 Gain, Vector2 Sent);

    /// <exception cref="BrokenSourceException"/>
    public Score(string file, string text)
    {
        _file = file;
        string[] lines = text.ReplaceLineEndings("\n").Split('\n');
        string section = "";
        for (int i = 0; i < lines.Length; i++)
        {
            string[] words = lines[i].Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (words.Length > 0)
                    section = Read(words, section, i + 1);
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException or KeyNotFoundException)
            {
                throw new BrokenSourceException(file, i + 1, words[0], e is IndexOutOfRangeException ? "something is missing behind it" : e.Message);
            }
        }
        CheckNotes();
    }

    public bool Loops => _loops;

    public Wave Play(Studio studio)
    {
        var dry = new Wave(FindLength());
        var sent = new Wave(dry.Length);
        Perform(_parts.Keys, studio, dry, sent);
        return Master.Finish(dry, sent, studio.Palette.Kinds["music"], 0, _loops ? Ending.Loop : Ending.Whole);
    }

    /// <summary>Returns the loudness of each part relative to the whole, in LU.</summary>
    public string MeasureBalance(Studio studio)
    {
        double all = Measure(_parts.Keys);
        return "    " + string.Join(", ", _parts.Keys.Select(part => FormattableString.Invariant($"{part} {Measure([part]) - all:0.0}")));

        double Measure(IEnumerable<string> parts)
        {
            var sound = new Wave(FindLength());
            Perform(parts, studio, sound, null);
            return Meter.Loudness(sound, whole: true);
        }
    }

    private string Read(string[] words, string section, int line)
    {
        double Number(int i) => double.Parse(words[i], CultureInfo.InvariantCulture);
        switch (words[0])
        {
            case "tempo": _tempo = Number(1); break;
            case "beats": _beats = (int)Number(1); break;
            case "swing": _swing = Number(1); break;
            case "seed": _seed = (int)Number(1); break;
            case "loop" or "once": (_loops, _order) = (words[0] == "loop", words[1..]); break;
            case "part": _parts[words[1]] = new Part(words[2], Number(3), Number(4), Number(5), Number(6)); break;
            case "chord": _chords[words[1]] = Array.ConvertAll(words[2..], Scale.NameToHz); break;
            case "section":     // section B like A
                _sections[words[1]] = words.Length > 3 ? new(_sections[words[3]]) : [];
                return words[1];
            default:
                if (words[0] != "chords" && !_parts.ContainsKey(words[0]))
                    throw new FormatException($"\"{words[0]}\" is neither a part nor a word of scores");
                string[] bars = string.Join(' ', words[1..]).Split('|', StringSplitOptions.TrimEntries);
                _sections[section][words[0]] = bars;
                _lineOf[bars] = line;
                break;
        }
        return section;
    }

    /// <summary>Finds the notes that can't be played before they are, while their lines are known.</summary>
    private void CheckNotes()
    {
        foreach (string missing in _order.Where(section => !_sections.ContainsKey(section)))
            throw BrokenSourceException.At(missing, _file, $"there is no section \"{missing}\", only {string.Join(", ", _sections.Keys)}");
        foreach (var (name, section) in _sections)
        {
            if (!section.TryGetValue("chords", out string[]? chords))
                throw BrokenSourceException.At($"section {name}", _file, "a section needs a line of chords, which says how long it is");
            foreach (string chord in chords.SelectMany(bar => bar.Split(' ')).Where(chord => !_chords.ContainsKey(chord)))
                throw new BrokenSourceException(_file, _lineOf[chords], "chords", $"there is no chord \"{chord}\", only {string.Join(", ", _chords.Keys)}");
            foreach (var (part, bars) in section.Where(part => part.Key != "chords"))
                for (int i = 0; i < chords.Length; i++)
                    try
                    {
                        _ = Bar(bars[i % bars.Length].Split(' '), chords[i].Split(' '), 0).Count();
                    }
                    catch (FormatException wrong)
                    {
                        throw new BrokenSourceException(_file, _lineOf[bars], part, wrong.Message);
                    }
        }
    }

    /// <summary>In samples.</summary>
    private int FindLength() => (int)Math.Round(_order.Sum(section => _sections[section]["chords"].Length) * _beats * 60 / _tempo * Wave.Rate);

    /// <summary>Adds the parts to a sound, and as loud as they are sent into the room to another one.</summary>
    private void Perform(IEnumerable<string> parts, Studio studio, Wave dry, Wave? sent)
    {
        // Each note is rendered once and added wherever it is played, so only one needs memory at a time.
        foreach (var equal in parts.SelectMany(part => Play(part, studio)).GroupBy(played => played.Note))
        {
            var sound = studio.Play(equal.Key);
            foreach (var played in equal)
            {
                Add(dry, played.Gain);
                if (sent is not null)
                    Add(sent, played.Sent);

                void Add(Wave to, Vector2 gain)
                {
                    if (_loops)
                        to.AddAround(sound, played.Start, gain);
                    else
                        to.Add(sound, Math.Max(0, played.Start), gain);
                }
            }
        }
    }

    private IEnumerable<Played> Play(string name, Studio studio)
    {
        var part = _parts[name];
        var dice = new Dice(_seed + name.Sum(letter => letter));
        double second = _tempo / 60;
        foreach (var note in Notes(name))
        {
            // As by hand, each note is a little early or late, and a little softer or harder.
            int start = (int)((Swing(note.At) / second + dice.Stray(part.Loose / 1000)) * Wave.Rate);
            double force = Math.Round(Math.Clamp(note.Force + dice.Stray(0.12), 0.1, 1) * 8) / 8;
            int take = (int)(dice.Next() * 3);
            var gain = Wave.Pan(Wave.FromDb(part.Level + 18 * (force - 0.6)), part.Pan);
            yield return new Played(new Note(part.Instrument, note.Hz, studio.LengthOf(part.Instrument, note.Beats / second), force, take), start, gain, (float)Wave.FromDb(part.Room) * gain);
        }
    }

    /// <summary>All notes of a part, from the first bar to the last.</summary>
    private IEnumerable<Written> Notes(string part)
    {
        double start = 0;
        foreach (string section in _order)
        {
            string[] chords = _sections[section]["chords"];
            string[] bars = _sections[section].GetValueOrDefault(part) ?? ["."];
            for (int i = 0; i < chords.Length; i++, start += _beats)
                foreach (var note in Bar(bars[i % bars.Length].Split(' '), chords[i].Split(' '), start))
                    yield return note;
        }
    }

    private IEnumerable<Written> Bar(string[] tokens, string[] chords, double start)
    {
        double step = (double)_beats / tokens.Length;
        for (int i = 0; i < tokens.Length; i++)
        {
            if (tokens[i] is "." or "-")
                continue;
            int end = i + 1;
            while (end < tokens.Length && tokens[end] == "-")
                end++;
            double force = tokens[i][^1] switch { '!' => 0.8, '?' => 0.4, _ => 0.6 } + (i * step % 2 == 0 ? 0.05 : 0);
            double[] pitches = Pitches(tokens[i].TrimEnd('!', '?'), _chords[chords[i * chords.Length / tokens.Length]]);
            // A hand rolls its chords a little, the lowest note first.
            for (int k = 0; k < pitches.Length; k++)
                yield return new Written(start + i * step + 0.015 * k, (end - i) * step, pitches[k], force);
        }
    }

    /// <summary>"x" is a stroke without pitch, "A4" a note, "235" the second, third and fifth note of the chord.</summary>
    private static double[] Pitches(string token, double[] chord) =>
        token == "x" ? [0]
        : char.IsAsciiDigit(token[0]) ? Array.ConvertAll(token.ToCharArray(), digit => digit - '1' < chord.Length ? chord[digit - '1']
            : throw new FormatException($"\"{token}\" asks for a note that the chord does not have"))
        : [Scale.NameToHz(token)];

    /// <summary>Delays the second half of each beat. Notes within the halves move along.</summary>
    private double Swing(double at)
    {
        double beat = Math.Floor(at), within = at - beat;
        return beat + (within < 0.5 ? within * (1 + _swing) : 1 - (1 - within) * (1 - _swing));
    }
}
