namespace Zorlane.Host;

public sealed class Log
{
    public void Write(LogKind kind, string text, HostObject? context = null) => throw null!;
    public void Write(Exception? exception, HostObject? context = null) => throw null!;
    public TraceMode this[LogKind kind] { get => throw null!; set => throw null!; }
    public event Action<string, string, LogKind>? Received { add => throw null!; remove => throw null!; }
}
