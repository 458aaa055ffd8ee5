using Zorlane.Engine.Config;

namespace Lumbrel.Data;

// Names whose real types are on their way. Whoever brings one in deletes it here.

public sealed class LuLocalNotifications() : ZoClientConfigFile("LocalNotifications", "Config");

public sealed class LuDlcManager
{
    public static LuDlcManager Instance { get; } = new();

    public bool DidPromoteBundles() => false;
}
