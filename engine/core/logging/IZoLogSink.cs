using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Where the lines of <see cref="ZoDebug"/> go: the host's log while there is a host, else the console.</summary>
public interface IZoLogSink
{
    bool IsDevelopmentBuild { get; }
    TraceMode this[LogKind kind] { get; set; }
    void Write(LogKind kind, string line, HostObject? context);
    void Write(Exception? exception, HostObject? context);
}
