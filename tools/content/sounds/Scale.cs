namespace Lumbrel.Content.Sounds;

/// <summary>The notes of the game. Effects are tuned by steps of one scale, F G A C D, so no recipe can ask for a note
/// that clashes; music writes notes by name and may lean on B flat and E as well, low in its chords.</summary>
internal static class Scale
{
    private static readonly int[] _steps = [0, 2, 4, 7, 9];
    private const double HomeHz = 698.4565;     // F5, step 0

    public static double StepToHz(int step)
    {
        int octave = (int)Math.Floor(step / 5.0);
        return HomeHz * Math.Pow(2, octave + _steps[step - 5 * octave] / 12.0);
    }

    /// <summary>"A4" is 440 Hz, "Bb3" the B flat below middle C.</summary>
    public static double NameToHz(string name)
    {
        int note = name.Length < 2 ? -1 : "C D EF G A B".IndexOf(name[0]);
        string rest = note < 0 ? "" : name[1..].TrimStart('b', '#');
        if (rest.Length != 1 || !char.IsAsciiDigit(rest[0]) || name.Length > 3)
            throw new FormatException($"\"{name}\" is no note, expected one like A4 or Bb3");
        int shift = name.Length == 2 ? 0 : name[1] == 'b' ? -1 : 1;
        return 440 * Math.Pow(2, (note + shift - 9) / 12.0 + (rest[0] - '4'));
    }
}
