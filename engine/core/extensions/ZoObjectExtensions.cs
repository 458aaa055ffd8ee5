using System.Diagnostics.CodeAnalysis;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

public static class ZoObjectExtensions
{
    /// <summary>Whether there is nothing left to talk to: no object, a destroyed one, or one that says it equals null.</summary>
    public static bool EqualsNull([NotNullWhen(false)] this object? obj) =>
        obj is null || (obj is HostObject hostObject ? hostObject.IsDestroyed : obj.Equals(null));

    public static string ToStringNullSafe(this object? obj, bool convertEmptyString = false) => obj switch
    {
        null => "[null]",
        "" when convertEmptyString => "\"\"",
        _ => obj.ToString() ?? "",
    };
}
