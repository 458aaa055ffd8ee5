/*
 * Chooses a tool by the first word of the command line and returns its exit code; anything else
 * goes to the benchmark runner with all arguments.
 */
using System.Globalization;
using BenchmarkDotNet.Running;
using Lumbrel.Bench;

// Pictures and figures are the same on every system.
CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new CultureInfo("en-US");

switch (args)
{
    case ["play" or "levels", ..]:
        return RandomPlay.Run(Number(1, otherwise: 100_000), firstSeed: Number(2, otherwise: 0), inShippedLevels: args[0] == "levels");
    case ["frames", ..]:
        MatchFrames.Run(args.Length > 1 ? args[1] : "S12", moves: Number(2, otherwise: 8), matches: Number(3, otherwise: 10), withPages: args.Contains("pages"));
        return 0;
    case ["film", .. var words]:
        return Film.Run(words);
    case ["boards", .. var words]:
        return BoardPictures.Run(words);
    default:
        BenchmarkSwitcher.FromAssembly(typeof(RulesBenchmark).Assembly).Run(args);
        return 0;
}

// Only a missing word gives the default; one that isn't a number throws. So "pages" has to follow
// level, moves and matches, as in "frames S12 8 10 pages".
int Number(int place, int otherwise) => args.Length > place ? int.Parse(args[place], CultureInfo.InvariantCulture) : otherwise;
