using Zorlane.Engine.Config;

namespace Lumbrel.Data;

// Names whose real types are on their way. Whoever brings one in deletes it here.

public sealed class ZoGameScreenAsset() : ZoReadOnlyString(ZoValidityChecks.Default);

public sealed class ZoSceneAsset() : ZoReadOnlyString(ZoValidityChecks.Default);

public sealed class ZoRefreshRate(string fileName, string folder) : ZoClientConfigFile(fileName, folder);

public sealed class LuLocalNotifications() : ZoClientConfigFile("LocalNotifications", "Config");

public static class LuTutorialBubble
{
    public enum AlignmentOrigin { Center, MidTop, MidBottom }
}
