/*
 * Keeps a notification at its minimum distance from the entries in SaveData by moving its trigger
 * time later, never earlier. AdjustTriggerTimeUtc makes at most one move per call, and the new
 * time may be too close to another entry, so true means that the check has to be repeated.
 */
using System.Globalization;

namespace Zorlane.Engine.Storage;

public sealed partial class ZoLocalNotificationManager
{
    /// <summary>
    /// Moves the time behind the first notification that is too close. Returns false if the distance to all is sufficient.
    /// </summary>
    public bool AdjustTriggerTimeUtc(ref DateTime triggerTime, ZoLocalNotification notification, ref string? reason)
    {
        reason ??= "";
        if (notification.MinTimeBetweenMessages.IsNullOrUndefined || notification.MinTimeBetweenMessages.Value <= TimeSpan.Zero)
            return false;

        var distance = notification.MinTimeBetweenMessages.Value;
        // DateTime comparisons ignore the kind, so both sides must be UTC. A time of unspecified
        // kind is taken as local here.
        triggerTime = triggerTime.ToUniversalTime();
        foreach (var other in SaveData)
        {
            string? moved = null;
            if (other.IsScheduled())
            {
                // Equal times would pass the next two tests as well, so this one comes first to
                // give its own reason.
                if (AjustIfSameTime(ref triggerTime, other.TriggerTimeUtc, distance))
                    moved = "Same time as pending, id=";
                else if (AdjustIfTooSoonBefore(ref triggerTime, other.TriggerTimeUtc, distance))
                    moved = "To soon before pending, id=";
                else if (AdjustIfTooSoonAfter(ref triggerTime, other.TriggerTimeUtc, distance))
                    moved = "To soon after pending, id=";
            }
            if (moved is null && other.HasBeenShown() && AdjustIfTooSoonAfter(ref triggerTime, other.PrevTriggerTimeUtc, distance))
                moved = "To soon after shown, id=";
            if (moved is null)
                continue;
            reason += moved + other.Notification.Id.Value.ToString(CultureInfo.InvariantCulture) + "; ";
            return true;
        }
        return false;
    }

    public static bool AjustIfSameTime(ref DateTime a, DateTime b, TimeSpan minSpan) => a == b && MoveBehind(ref a, b, minSpan);

    /// <summary>
    /// With a minimum of one hour, 10:00 against 10:30 becomes 11:30.
    /// </summary>
    public static bool AdjustIfTooSoonBefore(ref DateTime a, DateTime b, TimeSpan minSpan) => a <= b && b - a < minSpan && MoveBehind(ref a, b, minSpan);

    public static bool AdjustIfTooSoonAfter(ref DateTime a, DateTime b, TimeSpan minSpan) => a >= b && a - b < minSpan && MoveBehind(ref a, b, minSpan);

    /// <summary>At the end of the range of dates nothing can move further.</summary>
    private static bool MoveBehind(ref DateTime a, DateTime b, TimeSpan minSpan)
    {
        // The addition would throw here, so the time stays unchanged and this counts as no move.
        if (minSpan > DateTime.MaxValue - b)
            return false;
        a = b + minSpan;
        return true;
    }
}
