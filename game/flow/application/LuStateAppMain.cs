using System.Linq;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Flow;

/// <summary>The first state: removes everything left from the start and continues with the game's screen.</summary>
public sealed class LuStateAppMain : ZoState
{
    private const int SplashTextures = 2;

    /// <summary>Passed to the main menu if the game has just started.</summary>
    public static readonly object AppMainObject = new();

    public override string GetName() => "Main";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        UnloadSplashTextures();
        ZoSceneManager.TakeOverLoadedScenes();
        var toMenu = new LuStateSwitchGameScreen(
            new LuStateMainMenu(), LuGameConfig.Screens.LoadingScreen, showBeforeUnloading: true, LuGameConfig.Screens.GameScreen, unloadUnusedAssets: true);
        return ZoStateYield.StartState(toMenu, AppMainObject);
    }

    private static void UnloadSplashTextures()
    {
        var assets = GameHost.Current.Assets;
        foreach (var logo in assets.Loaded.OfType<Texture>().Where(static it => it.Name is "QMG Logo" or "Zorlane Logo").Take(SplashTextures).ToArray())
        {
            ZoDebug.LogProd("Destroying Host splash screen textures: {0}", logo.Name);
            assets.Unload(logo);
        }
    }
}
