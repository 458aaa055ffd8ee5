/*
 * Turns log calls into finished lines and hands them to the current sink. The named variants for
 * logs and warnings forward to LogUnchecked and WarnUnchecked. These, like LogError, format the
 * message with FormatStringSafe, then let FormatOutput add the prefix and context, and pass the
 * sink a kind and the context object as well. Two static flags let LogEditor leave out the prefix
 * or the context of a single line. ZoAssert borrows ParamToString for its reports.
 */
using System.Globalization;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>
/// Writes log lines in one format: time, level, maker, product, frame, message, context object. Any thread may log, with or
/// without a host. Malformed formats and missing objects are written as text and never throw.
/// </summary>
public static class ZoDebug
{
    /// <summary>
    /// Set by LogEditor and cleared by the next FormatOutput, so each flag holds for one line.
    /// </summary>
    private static bool _skipLogPrefixOneTime;
    private static bool _skipLogContextOneTime;

    public enum IncludePrefixType { None, Warning, Error }

    /// <summary>The console, until a host replaces it.</summary>
    public static IZoLogSink Sink { get; set; } = new ZoConsoleLogSink();

    /// <summary>
    /// The audience in the name doesn't filter anything: this and the Dev, QA and Prod variants
    /// write the same kind of line.
    /// </summary>
    public static void LogVerbose(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        LogUnchecked(format, a0, a1, a2, context);

    public static void LogDev(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        LogUnchecked(format, a0, a1, a2, context);

    public static void LogQA(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        LogUnchecked(format, a0, a1, a2, context);

    public static void LogProd(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        LogUnchecked(format, a0, a1, a2, context);

    /// <summary>
    /// The heading becomes part of the format, so a null format still writes "AssetBundles: ".
    /// </summary>
    public static void LogProdAssetBundles(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        LogUnchecked("AssetBundles: " + format, a0, a1, a2, context);

    public static void LogUnchecked(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        Sink.Write(LogKind.Log, FormatOutput(FormatStringSafe(format, a0, a1, a2), context, IncludePrefixType.None), context);

    public static void WarnVerbose(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        WarnUnchecked(format, a0, a1, a2, context);

    public static void WarnDev(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        WarnUnchecked(format, a0, a1, a2, context);

    public static void WarnQA(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        WarnUnchecked(format, a0, a1, a2, context);

    public static void WarnProd(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        WarnUnchecked(format, a0, a1, a2, context);

    public static void WarnEditor(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        WarnUnchecked(format, a0, a1, a2, context);

    public static void WarnUnchecked(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        Sink.Write(
            UseDebugLog() ? LogKind.Log : LogKind.Warning,
            FormatOutput(FormatStringSafe(format, a0, a1, a2), context, IncludePrefixType.Warning),
            context);

    public static void LogError(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        Sink.Write(
            UseDebugLog() ? LogKind.Log : LogKind.Error,
            FormatOutput(FormatStringSafe(format, a0, a1, a2), context, IncludePrefixType.Error),
            context);

    /// <summary>Writes a line with the exception's name, then the exception with its stack trace.</summary>
    public static void LogException(Exception? e, HostObject? context = null)
    {
        string head = e?.GetType().FullName ?? "null";
        // The exception's message is joined as plain text and skips FormatStringSafe, so braces in
        // it are never taken for placeholders. A null exception gives "null: ".
        Sink.Write(LogKind.Log, FormatOutput(head + ": " + e?.Message, context, IncludePrefixType.Error), context);
        Sink.Write(e, context);
    }

    public static void LogEditor(
        string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null, bool addPrefix = true, bool addContext = true)
    {
        // Both flags must be set before the call below, which uses them up while it formats the
        // line. They are the opposite of the parameters, so the default true leaves the line
        // complete.
        _skipLogPrefixOneTime = !addPrefix;
        _skipLogContextOneTime = !addContext;
        LogUnchecked(format, a0, a1, a2, context);
    }

    /// <summary>Writes an error line without a call stack, which would only show the tool itself.</summary>
    public static void LogEditorToolError(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // The trace mode belongs to the sink and affects later errors too, so it is changed for
        // this one line and then put back.
        var before = Sink[LogKind.Error];
        Sink[LogKind.Error] = TraceMode.None;
        LogError(format, a0, a1, a2, context);
        Sink[LogKind.Error] = before;
    }

    public static void LogEditorTool(string? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) { }

    /// <summary>Formats the message of a line. Without arguments, braces in the format stay unchanged.</summary>
    public static string FormatStringSafe(string? format, object? a0, object? a1, object? a2) =>
        format is not null && a0 is null && a1 is null && a2 is null
            ? format
            : format.FormatSafe(ParamToString(a0), ParamToString(a1), ParamToString(a2));

    public static string FormatOutput(object? message, HostObject? context, IncludePrefixType type)
    {
        string line = ParamToString(message);
        // IsSkipLogPrefix clears its flag as it reads it, so call it exactly once per line.
        if (!IsSkipLogPrefix())
            line = CreatePrefix(type) + line;
        // The flag must be read before the context is tested. In the other order, a line without a
        // context would skip the read, and the flag would stay set and strip the context from a
        // later line.
        if (!IsSkipLogContext() && !context.EqualsNull())
            line += "; context = " + ParamToString(context);
        return line;
    }

    /// <summary>Formats any object for a line. Objects of the host are written with their path in the scene.</summary>
    public static string ParamToString(object? param) => param switch
    {
        _ when param.EqualsNull() => "null",
        SceneObject sceneObject => sceneObject.GetDeepName(includeInstanceId: true),
        Component component => component.GetDeepName(includeTypePath: false, includeInstanceId: true),
        _ => param.ToString() ?? "",
    };

    /// <summary>
    /// Whether warnings and errors go to the plain log, as they do in a released game. They keep their level in the text.
    /// </summary>
    public static bool UseDebugLog() => !ZoApplication.IsEditor && !Sink.IsDevelopmentBuild;

    /// <summary>
    /// Null and destroyed objects all equal one another. Equals is called only on a live first
    /// object.
    /// </summary>
    public static bool ObjectsAreEqual(object? a, object? b) => a.EqualsNull() ? b.EqualsNull() : a.Equals(b);

    public static bool IsSkipLogPrefix() => ReadAndClear(ref _skipLogPrefixOneTime);

    public static bool IsSkipLogContext() => ReadAndClear(ref _skipLogContextOneTime);

    /// <summary>
    /// Needs a current host. Each call adds the handler again, so pair it with one
    /// DeregisterLogCallback.
    /// </summary>
    public static void RegisterLogCallback() => GameHost.Current.Log.Received += OnHostLog;

    public static void DeregisterLogCallback() => GameHost.Current.Log.Received -= OnHostLog;

    /// <summary>A crash reporter could be connected here.</summary>
    public static void OnHostLog(string logString, string stackTrace, LogKind type) { }

    public static HostObject? EditorOnly_ContextFromAssetPath(string? path) => null;

    private static string CreatePrefix(IncludePrefixType type)
    {
        string time = DateTime.Now.ToString(CultureInfo.CurrentCulture);
        // Other threads get only the time, without level, product or frame, so the product name
        // and the host's clock are read here on the main thread only.
        if (!ZoApplication.IsMainThread)
            return time + " - ";

        // There is no default arm, so a new prefix type needs one here; without it the switch
        // throws while the line is being formatted.
        string tag = type switch
        {
            IncludePrefixType.Warning => " [Warning]",
            IncludePrefixType.Error => " [Error]",
            IncludePrefixType.None => "",
        };
        return $"{time}{tag} Zorla: {ZoApplication.ProductName} [{GameHost.Current.Clock.Frame}] - ";
    }

    /// <summary>
    /// Takes the field by reference, because clearing a copy would leave the flag set for every
    /// later line.
    /// </summary>
    private static bool ReadAndClear(ref bool flag)
    {
        bool value = flag;
        flag = false;
        return value;
    }
}
