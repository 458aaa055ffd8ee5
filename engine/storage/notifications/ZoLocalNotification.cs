/*
 * Describes one local notification as config values and works out when it should appear. For a
 * fixed delay, GetIdealTriggerTimeUtc adds it to the calendar's local time, fits the result into
 * the daily window and only then converts it to UTC, because the window is meant in local hours.
 * ExceedsMaxViews compares the caller's count with the limit. Two notifications are equal when
 * their ids are, whatever their texts, so each needs its own id.
 */
using System.Globalization;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>A message that the device shows while the game is closed: its texts, its possible times, and its limits.</summary>
public sealed class ZoLocalNotification : ZoClientConfigFile, IEquatable<ZoLocalNotification>
{
    /// <summary>
    /// One millisecond before midnight: a bound of 24 hours, added to a date, would land on the
    /// next day.
    /// </summary>
    private static readonly TimeSpan _endOfDay = new(0, 23, 59, 59, 999);

    public readonly ZoReadonlyInt Id = new(ZoValidityChecks.Positive);
    public readonly ZoDisplayString Title = new();
    public readonly ZoDisplayString Content = new();

    /// <summary>The delay. If it is undefined, the code that schedules the notification gives the time.</summary>
    public readonly ZoTimeSpan TriggerTime = Between(TimeSpan.Zero, TimeSpan.MaxValue);

    public readonly ZoEnum<SaveDataScope> Scope = new(SaveDataScope.PerDevice, ZoEnumType.Sequential);
    public readonly ZoTimeSpan EarliestTimeOfDay = Between(TimeSpan.Zero, _endOfDay);
    public readonly ZoTimeSpan LatestTimeOfDay = Between(TimeSpan.Zero, _endOfDay);

    /// <summary>The minimum time between this and any other notification.</summary>
    public readonly ZoTimeSpan MinTimeBetweenMessages = Between(TimeSpan.Zero, TimeSpan.MaxValue);

    /// <summary>The maximum number of times it is shown. There is no limit if this is undefined.</summary>
    public readonly ZoReadonlyInt MaxViews = new(ZoValidityChecks.Optional);

    public readonly ZoReadOnlyString IconName = new();
    public readonly ZoReadOnlyBool AutoDismiss = new(true);

    public ZoLocalNotification() : this("LocalNotification", ClientConfigFolderName)
    {
    }

    public ZoLocalNotification(string fileName, string folder) : base(fileName, folder)
    {
    }

    /// <summary>Whether its data is stored per device or per player.</summary>
    public enum SaveDataScope { PerDevice, PerPlayer }

    /// <summary>
    /// Compares ids through Equals, not references. A null on the left equals only another null.
    /// </summary>
    public static bool operator ==(ZoLocalNotification? a, ZoLocalNotification? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(ZoLocalNotification? a, ZoLocalNotification? b) => !(a == b);

    /// <summary>There are no key suggestions for these texts.</summary>
    public static object? TitleKeySuggestionDelegate() => null;

    public static object? ContentKeySuggestionDelegate() => null;

    /// <summary>
    /// A delay of zero is still a fixed time; only an undefined one is dynamic.
    /// </summary>
    public bool HasDynamicTriggerTime() => TriggerTime.IsNullOrUndefined;

    /// <summary>The time after the delay, moved into the allowed hours of the day.</summary>
    public DateTime GetIdealTriggerTimeUtc()
    {
        ZoAssert.IsFalse(HasDynamicTriggerTime(), "Notification with dynamic trigger times cannot return an ideal time; Notification={0}", this);
        var now = ZoLocalNotificationManager.Calendar.GetLocalNow().DateTime;
        // Should execution continue after the assert, zero stands in so that an undefined value
        // isn't read.
        var delay = HasDynamicTriggerTime() ? TimeSpan.Zero : TriggerTime.Value;
        // Compares the delay with the time left until DateTime.MaxValue, because the addition
        // would throw for a very long delay, and the validator allows up to TimeSpan.MaxValue.
        var time = delay < DateTime.MaxValue - now ? now + delay : DateTime.MaxValue;
        // Moves forward within the same day: with an earliest time of 09:00, 03:00 becomes 09:00.
        if (!EarliestTimeOfDay.IsNullOrUndefined && time.TimeOfDay < EarliestTimeOfDay.Value)
            time = time.Date + EarliestTimeOfDay.Value;
        // Moves back within the same day: with a latest time of 21:00, 23:30 becomes 21:00.
        if (!LatestTimeOfDay.IsNullOrUndefined && time.TimeOfDay > LatestTimeOfDay.Value)
            time = time.Date + LatestTimeOfDay.Value;
        return ZoLocalNotificationManager.ToUtc(time);
    }

    public bool IsDisabled() => !MaxViews.IsNullOrUndefined && MaxViews.Value <= 0;

    /// <summary>
    /// With a limit of 3, counts 0 to 2 pass and 3 exceeds it.
    /// </summary>
    public bool ExceedsMaxViews(int views) => !MaxViews.IsNullOrUndefined && (MaxViews.Value <= 0 || views >= MaxViews.Value);

    public override string GetSummaryString() => IsDisabled() ? "Disabled" : Title.LocalizedText ?? "";

    public void EditorOnly_Initialize()
    {
        Title.SetKeySuggestionDelegate(TitleKeySuggestionDelegate);
        Content.SetKeySuggestionDelegate(ContentKeySuggestionDelegate);
    }

    public override string? DoCustomValidation()
    {
        bool hasWindow = !EarliestTimeOfDay.IsNullOrUndefined && !LatestTimeOfDay.IsNullOrUndefined;
        // Equal bounds are valid and fix the time of day. A reversed window must be rejected,
        // since both adjustments would run: from 22:00 to 08:00, a time of 03:00 would become
        // 22:00 and then 08:00.
        return hasWindow && EarliestTimeOfDay.Value > LatestTimeOfDay.Value ? "EarliestTimeOfDay > LatestTimeOfDay" : base.DoCustomValidation();
    }

    public bool Equals(ZoLocalNotification? other) => other is not null && other.Id.Value == Id.Value;

    public override bool Equals(object? obj) => Equals(obj as ZoLocalNotification);

    public override int GetHashCode() => Id.Value.GetHashCode();

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"Id={Id.Value}; Title={Title}; Content={Content}; TriggerTime={Describe(TriggerTime, "Dynamic")}; EarliestTimeOfDay={Describe(EarliestTimeOfDay, "Any")}; LatestTimeOfDay={Describe(LatestTimeOfDay, "Any")}; MaxViews={(MaxViews.IsNullOrUndefined ? "Unlimited" : MaxViews.Value)}; IconName={IconName.Value}; autoDismiss={AutoDismiss.Value}");

    private static string Describe(ZoTimeSpan span, string otherwise) => span.IsNullOrUndefined ? otherwise : span.Value.ToString();

    private static ZoTimeSpan Between(TimeSpan least, TimeSpan most) => new(new ZoTimeSpanValidator(least, most, ZoValidityChecks.Optional));
}
