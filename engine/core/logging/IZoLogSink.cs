using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Receives the lines of <see cref="ZoDebug"/>: the host's log if there is a host, otherwise the console.</summary>
public interface IZoLogSink
{
    bool IsDevelopmentBuild { get; }
    TraceMode this[LogKind kind] { get; set; }
    void Write(LogKind kind, string line, HostObject? context);
    void Write(Exception? exception, HostObject? context);
}
