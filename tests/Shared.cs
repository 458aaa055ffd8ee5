using System.Globalization;

// A decimal comma finds every number that is written to a file in the player's own format.
[assembly: SetCulture("de-DE")]
[assembly: NonParallelizable]

/// <summary>
/// The one switch for runs that take minutes: with LUMBREL_ROUNDS=100 every test that samples something plays a hundred rounds of
/// it, be they seeds, moves or matches.
/// </summary>
internal static class LongRun
{
    private static readonly int? _rounds = int.TryParse(Environment.GetEnvironmentVariable("LUMBREL_ROUNDS"), CultureInfo.InvariantCulture, out int rounds) ? rounds : null;

    public static bool IsWanted => _rounds is not null;

    /// <param name="usual">The rounds of a plain run.</param>
    public static int Rounds(int usual) => _rounds ?? usual;
}
