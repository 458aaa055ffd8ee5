/*
 * Plans local notifications by keeping one record per configured notification and working out a
 * trigger time for it. Initialize must run once before anything else, because it loads the records
 * that the other methods look up. TryScheduleNotification takes the ideal time, lets
 * AdjustTriggerTimeUtc move it, stores the result in the record and hands it to the peer. No event
 * reports that a notification appeared: UpdateExpired infers it from a planned time that has
 * passed, so it runs at startup and before records are changed.
 */
using System.Globalization;
using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>
/// Decides whether and when a notification is shown: not too often, at an acceptable hour, and never two close together.
/// </summary>
public sealed partial class ZoLocalNotificationManager
{
    /// <summary>Means that the caller requests no particular time.</summary>
    public static readonly DateTime Default = DateTime.MinValue;

    /// <summary>Far more than the notifications that can be in the way.</summary>
    private const int MostAdjustments = 1001;

    private static readonly ZoString _defaultPlayerString = new("Player");
    private static readonly ZoOnePerHost<ZoLocalNotificationManager> _one = new(() => new ZoLocalNotificationManager());

    /// <summary>
    /// Can be null. Planning and saving then work as usual, only the hand-over is left out and the
    /// log line starts with "[Ignored]".
    /// </summary>
    private IZoLocalNotificationPeer? _peer;
    /// <summary>
    /// Null until Initialize has run, which is how a second initialization and a use that comes too
    /// early are detected.
    /// </summary>
    private List<ZoLocalNotificationSaveData>? _saveData;

    private ZoLocalNotificationManager()
    {
    }

    public static ZoLocalNotificationManager Instance => _one.Instance;

    /// <summary>The data of every configured notification, in the order of the file.</summary>
    public List<ZoLocalNotificationSaveData> SaveData
    {
        get
        {
            ZoAssert.IsNotNull(_saveData, "ZoLocalNotificationManager must be initialized before use.");
            return _saveData ?? [];
        }
    }

    internal static TimeProvider Calendar => GameHost.Current.Clock.Calendar;

    public static void Log(string message) => ZoDebug.LogProd("Local Notifications: " + message);

    public void Initialize(ZoDictionary? config) => Initialize(config, new ZoLocalNotificationsPeerAndroidQmg());

    public void TryScheduleNotification(ZoLocalNotification notification) => TryScheduleNotification(notification, Default);

    public void TryScheduleNotification(ZoLocalNotification notification, DateTime idealTriggerTimeUtc) =>
        TryScheduleNotification(notification, idealTriggerTimeUtc, playerNameKey: null, playerName: null);

    public void TryScheduleNotification(ZoLocalNotification notification, ZoString? playerNameKey, ZoString? playerName) =>
        TryScheduleNotification(notification, Default, playerNameKey, playerName);

    /// <summary>
    /// A notification that is already scheduled keeps its time. To move it, call CancelNotification
    /// first.
    /// </summary>
    public void TryScheduleNotification(ZoLocalNotification notification, DateTime idealTriggerTimeUtc, ZoString? playerNameKey, ZoString? playerName)
    {
        ZoAssert.AssertIsNotNull(notification);
        var data = GetCachedSaveData(notification);
        if (data.IsScheduled())
        {
            // Read before UpdateExpired, which clears the trigger time that the log line still
            // needs. An expired notification is only counted as shown here; it takes another call
            // to schedule it again.
            bool isExpired = data.IsExpired();
            Log((isExpired ? "Not scheduling. Expired at " : "Not scheduling. Already scheduled for ") + Describe(data.TriggerTimeUtc) + "; Notification=" + notification);
            if (isExpired)
                UpdateExpired();
            return;
        }
        if (notification.ExceedsMaxViews(data.ViewCount))
        {
            Log("Not scheduling. Max views has been reached for Notification=" + data);
            return;
        }

        // Brings the other records up to date before a time is chosen, so that notifications from
        // the past no longer count as scheduled.
        UpdateExpired();
        var idealTime = idealTriggerTimeUtc == Default ? notification.GetIdealTriggerTimeUtc() : idealTriggerTimeUtc;
        var time = idealTime;
        string? reasons = null;
        // Stops at the first call that returns false. If the limit is reached instead, the time
        // found so far is used.
        for (int i = 0; i < MostAdjustments && AdjustTriggerTimeUtc(ref time, notification, ref reasons); i++)
        {
            // Each call moves the time behind one other notification, where the next one can be in the way.
        }
        data.SetWasScheduled(time);

        // A missing or undefined key drops the name as well. With a key, an undefined name becomes
        // "Player", while a C# null is passed on as null.
        if (playerNameKey is { IsNullOrUndefined: false })
            _peer?.ScheduleNotification(notification, time, playerNameKey.Value, playerName is { IsNullOrUndefined: true } ? _defaultPlayerString.Value : playerName?.Value);
        else
            _peer?.ScheduleNotification(notification, time, playerNameKey: null, playerName: null);
        string adjustment = string.IsNullOrEmpty(reasons) ? "; " : "; adjustmentReason=" + reasons;
        Log(string.Create(
            CultureInfo.InvariantCulture,
            $"{(_peer is null ? "[Ignored] " : "")}Scheduled: {notification}; viewCount={data.ViewCount}; idealTriggerTime={Describe(idealTime)}{adjustment}actualTriggerTime={Describe(time)}"));
    }

    public void CancelNotification(ZoLocalNotification notification)
    {
        ZoAssert.AssertIsNotNull(notification);
        Log("Cancel: " + notification);
        // Comes first so that a notification whose time has already passed counts as a view. The
        // cancellation then only clears a time that is still ahead.
        UpdateExpired();
        _peer?.CancelNotification(notification);
        GetCachedSaveData(notification).Cancel();
    }

    /// <summary>Notifications with a past time have been shown in the meantime.</summary>
    public void UpdateExpired()
    {
        foreach (var data in SaveData)
        {
            // Both checks are needed, because an unset time lies in the year 1 and therefore also
            // counts as expired.
            if (!data.IsScheduled() || !data.IsExpired())
                continue;
            data.SetWasShown();
            Log("Was Shown: " + data);
        }
    }

    /// <exception cref="Exception">The notification isn't in the configuration.</exception>
    public ZoLocalNotificationSaveData GetCachedSaveData(ZoLocalNotification notification) =>
        SaveData.Find(data => data.Notification == notification) ?? throw new Exception("Could not find save data for notification=" + notification);

    internal void Initialize(ZoDictionary? config, IZoLocalNotificationPeer? peer)
    {
        ZoAssert.IsTrue(_saveData is null, "ZoLocalNotificationManager is already initialized.");
        _saveData = [];
        _peer = peer;
        // Without a configuration the list stays empty but not null, so the manager counts as
        // initialized and GetCachedSaveData throws for any notification.
        if (config is null or { IsNullOrUndefined: true })
            return;
        // Values of other types in the configuration are skipped.
        _saveData.AddRange(config.Values.OfType<ZoLocalNotification>().Select(ZoLocalNotificationSaveData.Load));
        // Counts the notifications whose time passed while the program wasn't running.
        UpdateExpired();
    }

    /// <summary>Also works for times that are skipped when clocks change.</summary>
    internal static DateTime ToUtc(DateTime local)
    {
        // The kind is removed because GetUtcOffset would first convert a UTC or local time to the
        // zone. For a skipped time it returns the standard offset: if clocks jump from 02:00
        // (UTC+1) to 03:00 (UTC+2), 02:30 becomes 01:30 UTC, which is 03:30 on the new clock.
        long ticks = local.Ticks - Calendar.LocalTimeZone.GetUtcOffset(DateTime.SpecifyKind(local, DateTimeKind.Unspecified)).Ticks;
        // Close to the ends of the calendar the offset can lead out of the valid range, where the
        // constructor would throw. Midnight on the first day of year 1 at UTC+2 becomes
        // DateTime.MinValue.
        return new DateTime(Math.Clamp(ticks, DateTime.MinValue.Ticks, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
    }

    /// <summary>The local time, with its kind.</summary>
    internal static string Describe(DateTime utc) =>
        DateTime.SpecifyKind(TimeZoneInfo.ConvertTimeFromUtc(utc.ToUniversalTime(), Calendar.LocalTimeZone), DateTimeKind.Local).ToStringWithKind();
}
