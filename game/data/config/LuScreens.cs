/*
 * Lists the screens that the game can show, in a client configuration file that LuGameConfig hands
 * out through its Screens property.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>The game's screens.</summary>
public sealed class LuScreens : ZoClientConfigFile
{
    public readonly ZoGameScreenAsset LoadingScreen = new();
    public readonly ZoGameScreenAsset GameScreen = new();
    public readonly ZoGameScreenAsset GameScreenWithCheats = new();
    public readonly ZoGameScreenAsset ForcedUpdate = new();

    /// <summary>
    /// Each constructor fills in what its caller left out: first the key and folder, then the
    /// default checks.
    /// </summary>
    public LuScreens() : this("LumbrelScreens", ClientConfigFolderName)
    {
    }

    public LuScreens(string key, string folderName) : this(key, ZoValidityChecks.Default, folderName)
    {
    }

    public LuScreens(string key, ZoValidityChecks checks, string folderName) : base(key, checks, folderName)
    {
    }
}
