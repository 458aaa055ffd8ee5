using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Writes to the error stream, so that rules, tools and the first moments of a start can log without a host.</summary>
public sealed class ZoConsoleLogSink : IZoLogSink
{
    private readonly TraceMode[] _traceModes = new TraceMode[Enum.GetValues<LogKind>().Length];

    public bool IsDevelopmentBuild => false;

    public TraceMode this[LogKind kind]
    {
        get => _traceModes[(int)kind];
        set => _traceModes[(int)kind] = value;
    }

    public void Write(LogKind kind, string line, HostObject? context) => Console.Error.WriteLine(line);

    public void Write(Exception? exception, HostObject? context) => Console.Error.WriteLine(exception);
}
