using Zorlane.Engine.Config;

namespace Lumbrel.Data;

// Names whose real types are on their way. Whoever brings one in deletes it here.

public sealed class LuLocalNotifications() : ZoClientConfigFile("LocalNotifications", "Config");
