/*
 * Counts equal log lines, which may come from several threads at once, and prints a line only when
 * it is new.
 */
using System.Collections.Concurrent;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Bench;

/// <summary>Prints each different line once, and at the end how often it was logged.</summary>
internal sealed class LogCounter : IZoLogSink
{
    private readonly ConcurrentDictionary<string, int> _lines = [];

    public bool IsDevelopmentBuild => false;

    public TraceMode this[LogKind kind] { get => default; set { } }

    /// <summary>
    /// Cuts off what stands before the first " - ": "12:00 - Hit" becomes "- Hit". Without a
    /// separator IndexOf gives -1, so the slice starts at 0 and keeps the whole line.
    /// </summary>
    public void Write(LogKind kind, string line, HostObject? context) => Count(line[(line.IndexOf(" - ", StringComparison.Ordinal) + 1)..]);

    public void Write(Exception? exception, HostObject? context) => Count(exception?.ToString() ?? "");

    public void PrintCounts()
    {
        foreach (var (line, count) in _lines)
        {
            if (count > 1)
                Console.WriteLine($"{count} times: {line}");
        }
    }

    private void Count(string line)
    {
        // The result is 1 only for the call that added the line, so threads that log it
        // simultaneously still print it once.
        if (_lines.AddOrUpdate(line, 1, static (_, count) => count + 1) == 1)
            Console.WriteLine(line);
    }
}
