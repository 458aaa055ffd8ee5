using System.Text;

namespace Zorlane.Host;

/// <summary>The game's log. Any thread may write.</summary>
public sealed class Log
{
    private readonly TextWriter _writer;
    private readonly Lock _lock = new();
    private readonly TraceMode[] _traces = [TraceMode.None, TraceMode.None, TraceMode.None, TraceMode.None, TraceMode.ScriptOnly];

    internal Log(TextWriter writer) => _writer = writer;

    /// <summary>Raised for every line with its text, call stack and kind, on the thread that writes.</summary>
    public event Action<string, string, LogKind>? Received;

    /// <summary>How much of the call stack is logged with lines of this kind.</summary>
    public TraceMode this[LogKind kind]
    {
        get => _traces[(int)kind];
        set => _traces[(int)kind] = value;
    }

    public void Write(LogKind kind, string text, HostObject? context = null) =>
        Put(kind, text, this[kind] == TraceMode.None ? "" : Environment.StackTrace, context);

    public void Write(Exception? exception, HostObject? context = null) =>
        Put(LogKind.Exception, Describe(exception), exception?.StackTrace ?? "", context);

    /// <summary>Logs an exception from a hook, routine or event handler with its owner, what was called, and the frame. The game goes on.</summary>
    internal void WriteFailure(Exception exception, HostObject? owner, string what, int frame) =>
        Put(LogKind.Exception, $"{owner?.Whereabouts} {what}, frame {frame}: {Describe(exception)}".TrimStart(), exception.StackTrace ?? "", null);

    private static string Describe(Exception? exception)
    {
        if (exception is null)
            return "An exception without details.";
        var text = new StringBuilder();
        for (var e = exception; e is not null; e = e.InnerException)
            text.Append(text.Length > 0 ? " <- " : "").Append(e.GetType().Name).Append(": ").Append(e.Message);
        return text.ToString();
    }

    private void Put(LogKind kind, string text, string stack, HostObject? context)
    {
        if (context is not null)
            text = $"{text} ({context.Whereabouts})";
        stack = Shorten(stack, this[kind]);
        lock (_lock)
        {
            try
            {
                _writer.WriteLine(text);
                if (stack.Length > 0)
                    _writer.WriteLine(stack);
                _writer.Flush();
            }
            catch (Exception e) when (e is IOException or ObjectDisposedException)
            {
                // A log that can't be written must not stop the game.
            }
        }
        try
        {
            Received?.Invoke(text, stack, kind);
        }
        catch (Exception)
        {
            // A handler that throws can't be logged: the line would go to the same handler.
        }
    }

    /// <summary>ScriptOnly leaves out the framework's lines and those of the log itself.</summary>
    private static string Shorten(string stack, TraceMode mode)
    {
        if (mode == TraceMode.Full || stack.Length == 0)
            return stack;
        if (mode == TraceMode.None)
            return "";
        var kept = new StringBuilder();
        foreach (var line in stack.AsSpan().EnumerateLines())
        {
            var call = line.Trim();
            if (call.Contains(" System.", StringComparison.Ordinal) || call.Contains("Zorlane.Host.Log.", StringComparison.Ordinal))
                continue;
            kept.Append(kept.Length > 0 ? "\n" : "").Append(line);
        }
        return kept.ToString();
    }
}
