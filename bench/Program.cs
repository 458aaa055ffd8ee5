using System.Globalization;
using BenchmarkDotNet.Running;
using Lumbrel.Bench;

if (args is not ["play", ..])
{
    BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
    return 0;
}
int games = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 100_000;
return RandomPlay.Run(games, firstSeed: args.Length > 2 ? int.Parse(args[2], CultureInfo.InvariantCulture) : 0);
