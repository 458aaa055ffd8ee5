/*
 * Converts between DateTime and Unix time, counted from the UTC epoch, and prints dates with their
 * kind.
 */
using System.Globalization;

namespace Zorlane.Engine.Core;

public static class ZoDateTimeExtensions
{
    /// <summary>A date of unspecified kind counts as local time.</summary>
    public static long ToEpochTimeMilliseconds(this DateTime dateTime) =>
        (long)Math.Round((dateTime.ToUniversalTime() - DateTime.UnixEpoch).TotalMilliseconds, MidpointRounding.ToEven);

    /// <summary>
    /// Adding ticks to the UTC epoch gives a date of kind Utc: 1500 becomes 00:00:01.5 on 1 January
    /// 1970. Negative values give earlier dates.
    /// </summary>
    public static DateTime FromEpochTimeMillisecondsToDate(this long unixTimeStamp) =>
        DateTime.UnixEpoch.AddTicks(unixTimeStamp * TimeSpan.TicksPerMillisecond);

    /// <summary>Rounds to whole milliseconds.</summary>
    public static DateTime FromEpochTimeSecondsToDate(this double unixTimeStamp) =>
        FromEpochTimeMillisecondsToDate((long)Math.Round(unixTimeStamp * 1000, MidpointRounding.AwayFromZero));

    /// <summary>"12/25/2026 14:39:13 (Utc)".</summary>
    public static string ToStringWithKind(this DateTime dateTime) =>
        dateTime.ToString(CultureInfo.InvariantCulture) + " (" + dateTime.Kind + ")";
}
