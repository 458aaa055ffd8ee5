using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Tests;

/// <summary>Replaces the log during one test.</summary>
internal sealed class RecordedLog : IZoLogSink, IDisposable
{
    private readonly IZoLogSink _before = ZoDebug.Sink;

    public RecordedLog() => ZoDebug.Sink = this;

    public List<(LogKind Kind, string Text)> Lines { get; } = [];
    public bool IsDevelopmentBuild { get; init; }
    public TraceMode this[LogKind kind] { get => TraceMode.None; set { } }

    public bool Has(string text) => Lines.Exists(line => line.Text.Contains(text, StringComparison.Ordinal));
    public void Write(LogKind kind, string line, HostObject? context) => Lines.Add((kind, line));
    public void Write(Exception? exception, HostObject? context) => Lines.Add((LogKind.Exception, exception?.Message ?? "null"));
    public void Dispose() => ZoDebug.Sink = _before;
}
