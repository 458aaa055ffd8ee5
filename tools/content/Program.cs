using System.Diagnostics;
using Lumbrel.Content;

if (args.Length != 3)
{
    Console.Error.WriteLine("usage: Lumbrel.Content ASSETS PACKAGE FONTS");
    return 2;
}

long started = Stopwatch.GetTimestamp();
string package = Path.TrimEndingDirectorySeparator(args[1]);
var workshop = new Workshop(args[0], package, cache: package + ".cache");
var faults = workshop.Run();

// The form that builds and editors know, so that a fault can be clicked.
foreach (var fault in faults)
    Console.WriteLine($"{Path.GetFullPath(Path.Combine(args[0], fault.File))}({fault.Line}): error CONTENT: {fault.Place}{(fault.Place == "" ? "" : ": ")}{fault.Message}");
if (faults.Count == 0)
    Console.WriteLine($"Package: {workshop.MadeAnew} jobs, {Stopwatch.GetElapsedTime(started).TotalSeconds:0.0} s");
return faults.Count == 0 ? 0 : 1;
