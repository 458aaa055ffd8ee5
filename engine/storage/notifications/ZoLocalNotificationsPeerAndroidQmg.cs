/*
 * Stands at the end of the scheduling path: the manager passes in a final time, and the peer looks
 * up the icon's resource ID and writes log lines. IDs are cached by icon name, so the platform is
 * asked once per name as long as the lookup succeeds.
 */
using System.Globalization;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>Finds a notification's icon and logs the notification. Nothing is sent to the device.</summary>
public sealed class ZoLocalNotificationsPeerAndroidQmg : IZoLocalNotificationPeer
{
    /// <summary>
    /// The key is the icon name alone. On a hit, the class name plays no part.
    /// </summary>
    private readonly Dictionary<string, int> _androidIconIds = [];

    public void ScheduleNotification(ZoLocalNotification notification, DateTime triggerTimeUtc, string? playerNameKey, string? playerName)
    {
        ZoAssert.AssertIsNotNull(notification);
        // The ID is discarded; the call matters for its log lines, its checks and the cache.
        _ = GetAndroidIconResourceId(GameHost.Current.Facts.Identifier + ".R$drawable", notification.IconName.Value ?? "");
        ZoLocalNotificationManager.Log(string.Create(
            CultureInfo.InvariantCulture, $"Schedule Android: id={notification.Id.Value}; epochTimeMilliseconds={triggerTimeUtc.ToEpochTimeMilliseconds()}"));
    }

    /// <summary>
    /// Empty because scheduling leaves nothing on the device to withdraw.
    /// </summary>
    public void CancelNotification(ZoLocalNotification notification)
    {
    }

    public int GetAndroidIconResourceId(string className, string iconName)
    {
        if (_androidIconIds.TryGetValue(iconName, out int id))
            return id;
        ZoAssert.AssertIsNotNullOrEmpty(className);
        ZoAssert.AssertIsNotNullOrEmpty(iconName);
        ZoLocalNotificationManager.Log("Getting icon ID: " + iconName + " from class: " + className);
        id = GameHost.Current.Services.Platform.FindIcon(className, iconName);
        ZoLocalNotificationManager.Log("Resource ID=" + id.ToString(CultureInfo.InvariantCulture));
        // Stored only after FindIcon has returned, so a lookup that throws is tried again next
        // time.
        return _androidIconIds[iconName] = id;
    }
}
