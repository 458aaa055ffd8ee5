using Zorlane.Engine.Config;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Sets which call stacks are added to the lines of one log type.</summary>
public sealed class ZoStackTraceLogType : ZoDictionary, IZoKeyedItem
{
    public readonly ZoStringBackedEnum<LogKind> LogType = new(ZoEnumType.Sequential);
    public readonly ZoEnum<TraceMode> StackTraceLogType = new(ZoEnumType.Sequential);

    public string GetItemKey() => LogType.ValueAsString;
}
