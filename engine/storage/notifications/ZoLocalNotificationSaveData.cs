/*
 * Holds the state of one notification and mirrors it in the preferences under three keys. Load
 * reads a record and falls back to an empty one. SetWasScheduled, Cancel and SetWasShown change it
 * and save at once, so memory and preferences stay in step. A record is scheduled while its
 * trigger time is set; SetWasShown turns that time into the previous one and adds a view. The
 * notification's scope decides whether the keys contain a player.
 */
using System.Globalization;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>
/// The data about one notification in the stored preferences: its planned time, the last time it was shown, and the number of
/// times.
/// </summary>
public sealed class ZoLocalNotificationSaveData
{
    /// <summary>
    /// No time. Its text depends on the time zone in which it was written, so any time in the year 1 has this meaning.
    /// </summary>
    public static readonly DateTime Unset = DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Local).ToUniversalTime();

    private const string ViewCountName = "ViewCount";
    private const string TriggerTimeName = "TriggerTime";
    private const string PrevTriggerTimeName = "PrevTriggerTime";

    public ZoLocalNotificationSaveData(ZoLocalNotification notification) : this(notification, 0, null, null)
    {
    }

    public ZoLocalNotificationSaveData(ZoLocalNotification notification, int viewCount, string? triggerTime, string? prevTriggerTime)
    {
        ZoAssert.AssertIsNotNull(notification);
        Notification = notification;
        ViewCount = viewCount;
        // A missing text and a stored text from the year 1 both mean that no time is set.
        TriggerTimeUtc = triggerTime is null ? Unset : ZoDateTime.FromIso8601Utc(triggerTime);
        PrevTriggerTimeUtc = prevTriggerTime is null ? Unset : ZoDateTime.FromIso8601Utc(prevTriggerTime);
    }

    public ZoLocalNotification Notification { get; }
    public int ViewCount { get; private set; }
    public DateTime TriggerTimeUtc { get; private set; }
    public DateTime PrevTriggerTimeUtc { get; private set; }

    private static Preferences Preferences => GameHost.Current.Preferences;

    public static ZoLocalNotificationSaveData Load(ZoLocalNotification notification) => CreateFromPlayerPrefs(notification, GetOwner(notification));

    public static ZoLocalNotificationSaveData CreateFromPlayerPrefs(ZoLocalNotification notification, string? playerId)
    {
        string Key(string field) => GetPlayerPrefKey(field, notification.Id.Value, playerId);
        // Returns null for a missing key, which the constructor turns into Unset.
        string? Text(string field) => Preferences.Has(Key(field)) ? Preferences.Get(Key(field), "") : null;
        try
        {
            // The view count marks whether a record exists. Without it, any stored times are
            // ignored.
            if (Preferences.Has(Key(ViewCountName)))
                return new(notification, Preferences.Get(Key(ViewCountName), 0), Text(TriggerTimeName), Text(PrevTriggerTimeName));
        }
        catch (Exception failure)
        {
            // Data that can't be read must not stop the loading of the other notifications. This
            // one starts again with no views and no times, and its next save overwrites what was
            // stored.
            ZoDebug.LogException(failure);
        }
        return new(notification);
    }

    /// <summary>
    /// Field "ViewCount" of notification 7 gives "zln_ViewCount_7" for the device and
    /// "zln_ViewCount_abc_7" for player "abc". Changing this format makes existing data
    /// unreachable.
    /// </summary>
    public static string GetPlayerPrefKey(string fieldName, int notificationId, string? playerId) =>
        "zln_" + fieldName + "_" + (playerId is null ? "" : playerId + "_") + notificationId.ToString(CultureInfo.InvariantCulture);

    public bool IsScheduled() => IsSet(TriggerTimeUtc);

    /// <summary>
    /// The exact trigger time already counts as expired. This is also true for an unset time, so
    /// check IsScheduled first.
    /// </summary>
    public bool IsExpired() => TriggerTimeUtc <= ZoLocalNotificationManager.Calendar.GetUtcNow().UtcDateTime;

    /// <summary>
    /// Stays true after a cancellation or a new schedule, since neither touches the previous time.
    /// </summary>
    public bool HasBeenShown() => IsSet(PrevTriggerTimeUtc);

    public void SetWasScheduled(DateTime triggerTimeUtc)
    {
        TriggerTimeUtc = triggerTimeUtc;
        Save();
    }

    /// <summary>
    /// Keeps the view count and the previous time, so a cancelled notification doesn't count as
    /// shown.
    /// </summary>
    public void Cancel() => SetWasScheduled(Unset);

    public void SetWasShown()
    {
        ViewCount++;
        // Must be copied before the next line clears it. The value is the planned time, not the
        // moment at which the expiry was noticed.
        PrevTriggerTimeUtc = TriggerTimeUtc;
        SetWasScheduled(Unset);
    }

    /// <summary>
    /// The owner is determined anew for each save, not remembered from loading.
    /// </summary>
    public void Save() => SaveToPlayerPrefs(Notification, GetOwner(Notification));

    public void SaveToPlayerPrefs(ZoLocalNotification notification, string? playerId)
    {
        string Key(string field) => GetPlayerPrefKey(field, notification.Id.Value, playerId);
        Preferences.Set(Key(ViewCountName), ViewCount);
        Preferences.Set(Key(TriggerTimeName), ZoDateTime.ToIso8601Utc(TriggerTimeUtc));
        Preferences.Set(Key(PrevTriggerTimeName), ZoDateTime.ToIso8601Utc(PrevTriggerTimeUtc));
        // Called once after the three values, so that they are written out together.
        Preferences.Save();
    }

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"Notification={Notification}; ViewCount={ViewCount}; TriggerTimeUtc={Describe(TriggerTimeUtc)}; PrevTriggerTimeUtc={Describe(PrevTriggerTimeUtc)}");

    /// <summary>
    /// Compares the year instead of Unset itself: where local time is five hours behind UTC, Unset
    /// is 05:00 on the first day of year 1, but a text written elsewhere can give another hour.
    /// </summary>
    private static bool IsSet(DateTime time) => time.Year > 1;

    private static string Describe(DateTime time) => IsSet(time) ? ZoLocalNotificationManager.Describe(time) : "Unset";

    /// <summary>The player to whom the data belongs, or null for the device.</summary>
    private static string? GetOwner(ZoLocalNotification notification) => notification.Scope.Value switch
    {
        ZoLocalNotification.SaveDataScope.PerDevice => null,
        ZoLocalNotification.SaveDataScope.PerPlayer => ZoPlayerManager.Instance.CurrentPlayer.PlayerId,
        _ => throw new ArgumentOutOfRangeException(nameof(notification), notification.Scope.Value, null),
    };
}
