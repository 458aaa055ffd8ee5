/*
 * Schedules and cancels notifications on the device, with times in UTC and optional player
 * details.
 */
namespace Zorlane.Engine.Storage;

/// <summary>The device's notification service.</summary>
public interface IZoLocalNotificationPeer
{
    void ScheduleNotification(ZoLocalNotification notification, DateTime triggerTimeUtc, string? playerNameKey, string? playerName);

    void CancelNotification(ZoLocalNotification notification);
}
