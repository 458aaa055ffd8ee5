using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Writes lines to the log of a running host. The lines already contain their context object.</summary>
public sealed class ZoHostLogSink(GameHost host) : IZoLogSink
{
    private readonly Log _log = host.Log;

    public bool IsDevelopmentBuild { get; init; } = host.Facts.IsDevelopmentBuild;

    public TraceMode this[LogKind kind]
    {
        get => _log[kind];
        set => _log[kind] = value;
    }

    public void Write(LogKind kind, string line, HostObject? context) => _log.Write(kind, line);

    public void Write(Exception? exception, HostObject? context) => _log.Write(exception);
}
