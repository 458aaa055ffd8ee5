using System.Diagnostics.CodeAnalysis;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

public static class ZoObjectExtensions
{
    /// <summary>Whether the object is null, destroyed, or says itself that it equals null.</summary>
    public static bool EqualsNull([NotNullWhen(false)] this object? obj) =>
        obj is null || (obj is HostObject hostObject ? hostObject.IsDestroyed : obj.Equals(null));

    public static string ToStringNullSafe(this object? obj, bool convertEmptyString = false) => obj switch
    {
        null => "[null]",
        "" when convertEmptyString => "\"\"",
        _ => obj.ToString() ?? "",
    };
}
