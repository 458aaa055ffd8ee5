/*
 * Defines the reminders that can be shown to a player who is away, one field for each occasion,
 * and makes sure that no two share an id. LuGameConfig refers to this file as optional. The
 * constructor without arguments supplies the usual key and folder.
 */
using System.Globalization;
using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;

namespace Lumbrel.Data;

/// <summary>The notifications that invite a player to return.</summary>
public sealed class LuLocalNotifications : ZoClientConfigFile
{
    public readonly ZoLocalNotification WelcomeOnboardingCampaignD1 = new();
    public readonly ZoLocalNotification WelcomeOnboardingCampaignD3 = new();
    public readonly ZoLocalNotification WelcomeOnboardingCampaignD7 = new();
    public readonly ZoLocalNotification WelcomeOnboardingCampaignD10 = new();
    public readonly ZoLocalNotification WelcomeOnboardingCampaignD14 = new();
    public readonly ZoLocalNotification WelcomeOnboardingCampaignD20 = new();
    public readonly ZoLocalNotification WelcomeOnboardingCampaignD30 = new();
    public readonly ZoLocalNotification Continue = new();
    public readonly ZoLocalNotification DailyLoginBonusD2Reminder = new();
    public readonly ZoLocalNotification DailyLoginBonusD7Reminder = new();
    public readonly ZoLocalNotification Event1EndReminder24 = new();
    public readonly ZoLocalNotification Event1EndReminder12 = new();
    public readonly ZoLocalNotification Event1EndReminder2 = new();
    public readonly ZoLocalNotification Event3EndReminder24 = new();
    public readonly ZoLocalNotification Event3EndReminder12 = new();
    public readonly ZoLocalNotification Event3EndReminder2 = new();

    public LuLocalNotifications() : this("LocalNotifications", ClientConfigFolderName)
    {
    }

    public LuLocalNotifications(string key, string folderName) : base(key, folderName)
    {
    }

    /// <summary>
    /// Returns a message for the first repeated id and otherwise leaves the verdict to the base
    /// class.
    /// </summary>
    public override string? DoCustomValidation()
    {
        var seen = new HashSet<int>();
        // Goes through the stored values rather than naming the fields, and passes over values of
        // other types.
        foreach (var notification in Values.OfType<ZoLocalNotification>())
        {
            // Add returns false if the set already has the id. With the ids 1, 2 and 1, the third
            // notification ends the check.
            if (!seen.Add(notification.Id.Value))
                return "Each notification must have a unique Id.  Found duplicates of Id=" + notification.Id.Value.ToString(CultureInfo.InvariantCulture);
        }
        return base.DoCustomValidation();
    }
}
