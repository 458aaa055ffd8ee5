using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Lumbrel.Flow;

/// <summary>
/// Replaces one game screen with another. A loading screen comes between them, and a picture of the last frame covers each
/// change. Meanwhile it saves the player, frees memory and activates new configuration.
/// </summary>
public sealed class LuStateSwitchGameScreen : ZoState
{
    /// <summary>Many steps of a change wait for the next frame, and there is no movement that needs an even frame rate.</summary>
    private const int FramesPerSecond = 240;

    private readonly IZoGameScreen? _loadingScreen;
    private readonly IZoGameScreen _nextScreen;
    private readonly ZoState _nextState;
    private readonly List<ZoScene> _scenesToUnload = ZoSceneManager.GetScenesByState(ZoSceneState.Active);
    private readonly bool _showLoadingScreenBeforeUnloading;
    private readonly bool _unloadUnusedAssets;
    private object? _dataFromPrevState;
    private ZoScreenshot? _screenCover;
    private ZoLoopHandle? _switching;
    private Pacing _usualPacing;

    public LuStateSwitchGameScreen(ZoState nextState, IZoGameScreen nextScreen, bool unloadUnusedAssets)
        : this(nextState, loadingScreen: null, showBeforeUnloading: false, nextScreen, unloadUnusedAssets)
    {
    }

    public LuStateSwitchGameScreen(ZoState nextState, IZoGameScreen? loadingScreen, bool showBeforeUnloading, IZoGameScreen nextScreen, bool unloadUnusedAssets)
    {
        ZoAssert.AssertIsNotNull(nextState);
        ZoAssert.AssertIsNotNull(nextScreen);
        (_nextState, _nextScreen, _loadingScreen) = (nextState, nextScreen, loadingScreen);
        _showLoadingScreenBeforeUnloading = showBeforeUnloading && loadingScreen is not null;
        _unloadUnusedAssets = unloadUnusedAssets;
    }

    public override string GetName() => "Switch Screens";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        LuGameConfig.Instance.DefaultRefreshRate.Value?.Apply();
        _usualPacing = GameHost.Current.Screen.Pacing;
        ZoRefreshRate.SetMaxFps(FramesPerSecond, strict: false);
        _dataFromPrevState = dataFromPrevState;
        LuPlayerManager.SaveCurrentPlayer();
        LuPlayerManager.TrySchedulePlayerDataSync(dirtyDataOnly: true, ignoreThrottle: false, suppressSend: false);
        _switching = StartLoop(LogicLoop, "LuStateSwitchGameScreen:LogicLoop", immediateFirstStep: false, ZoLoopPhase.Update).CreateHandle();
        StartLoop(EndGameAfterFailure, "LuStateSwitchGameScreen:EndGameAfterFailure", immediateFirstStep: false, ZoLoopPhase.Update);
        return ZoYield.ContinueImmediately;
    }

    public override void DoStop(string nextStateName)
    {
        GameHost.Current.Screen.Pacing = _usualPacing;
        TryDestroyScreenCover();
        ZoLoopHandle.Release(ref _switching);
        base.DoStop(nextStateName);
    }

    private IEnumerator<ZoYieldInstruction> LogicLoop()
    {
        if (_showLoadingScreenBeforeUnloading)
            yield return ZoYield.WaitForLoop(ShowLoadingScreen, "Loading Screen");
        else
            yield return ZoYield.WaitForLoop(CreateAndDisplayScreenCover, "Screen Cover");
        yield return ZoYield.WaitForLoop(() => Unload(_scenesToUnload), "Unload Scenes");

        yield return CleanMemory(unloadUnusedAssetsOnly: false);
        yield return TryRunGC();
        if (ZoConfigManager.Instance.IsConfigReadyForPromotion)
            ZoConfigManager.Instance.PromotePendingConfig();
        if (_loadingScreen is not null && !_showLoadingScreenBeforeUnloading)
            yield return ZoYield.WaitForLoop(ShowLoadingScreen, "Loading Screen");

        yield return LoadAssetBundles(_nextScreen);
        for (int i = 0; i < _nextScreen.SceneCount; i++)
            yield return _nextScreen.GetScene(i).LoadSceneAsync(autoActivate: false, setAsActiveScene: i == 0 && _nextScreen.SetFirstSceneAsActive);
        if (_loadingScreen is not null)
            yield return ZoYield.WaitForLoop(CreateAndDisplayScreenCover, "Screen Cover");
        for (int i = 0; i < _nextScreen.SceneCount; i++)
            yield return _nextScreen.GetScene(i).ActivateAsync();
        if (_loadingScreen is not null)
            yield return ZoYield.WaitForLoop(() => Unload(_loadingScreen.ToList(null)), "Unload Loading Screen");

        yield return CleanMemory(unloadUnusedAssetsOnly: true);
        yield return TryRunGC();
        yield return ZoStateYield.StartState(_nextState, _dataFromPrevState);
    }

    /// <summary>An exception has ended the change of screens, and the player would wait for ever.</summary>
    private ZoYieldInstruction EndGameAfterFailure()
    {
        if (_switching is not { Stopped: true })
            return ZoYield.Continue;
        ZoPackageDamage.Report("the next screen");
        return ZoYield.Stop;
    }

    private IEnumerator<ZoYieldInstruction> ShowLoadingScreen()
    {
        yield return LoadAssetBundles(_loadingScreen!);
        for (int i = 0; i < _loadingScreen!.SceneCount; i++)
            yield return _loadingScreen.GetScene(i).LoadSceneAsync(autoActivate: true, setAsActiveScene: i == 0 && _loadingScreen.SetFirstSceneAsActive);
        TryDestroyScreenCover();
    }

    private IEnumerator<ZoYieldInstruction> Unload(List<ZoScene> scenes)
    {
        foreach (var scene in scenes)
            scene.DeactivateRootObjects();
        foreach (var scene in scenes)
            yield return scene.UnloadAsync(_unloadUnusedAssets);
    }

    private IEnumerator<ZoYieldInstruction> CreateAndDisplayScreenCover()
    {
        TryDestroyScreenCover();
        _screenCover = new ZoScreenshot(disableAntiAliasing: false);
        yield return _screenCover.WaitForLoad();
        _screenCover.StartDrawToScreen();
        LuScreenTransitionCamera.SetCameraEnabled(true);
    }

    private void TryDestroyScreenCover()
    {
        if (_screenCover is null)
            return;
        _screenCover.Dispose();
        _screenCover = null;
        LuScreenTransitionCamera.SetCameraEnabled(false);
    }

    /// <summary>Begins to load the bundles of all scenes at once, then waits for them.</summary>
    private static ZoYieldInstruction LoadAssetBundles(IZoGameScreen screen)
    {
        var all = ZoYield.ContinueImmediately;
        var bundles = ZoAssetBundleManager.Instance;
        for (int i = 0; i < screen.SceneCount; i++)
        {
            string scene = screen.GetScene(i).Path;
            if (bundles.HasBundleWithScene(scene))
                all = all.Then(bundles.LoadFromCacheAsync(bundles.GetBundleWithScene(scene)!, includeDependencies: true));
        }
        for (int i = 0; i < screen.SceneCount; i++)
            all += screen.GetScene(i).LoadAssetBundlesAsync();
        return all;
    }

    private static ZoYieldInstruction CleanMemory(bool unloadUnusedAssetsOnly)
    {
        if (!unloadUnusedAssetsOnly)
        {
            if (LuDlcManager.Instance.DidPromoteBundles())
            {
                ZoAssetBundleManager.Instance.UnloadAllBundles(unloadAllLoadedObjects: false);
                ZoAssetDatabase.UnloadAllAssets();
                ZoLocalizationManager.Instance.ResetCachedText();
            }
            else
            {
                ZoAssetBundleManager.Instance.AutoUnloadAllBundles(unloadAllLoadedObjects: false);
                ZoAssetDatabase.AutoUnloadAllAssets();
            }
            ZoObjectPool.ClearAll();
            ZoSoundManager.Instance.Unload();
        }
        ZoAdjustDragThresholdByDPI.Instance?.ResetEventSystem();
        return ZoYield.WaitForAsyncOperation(GameHost.Current.Assets.UnloadUnused());
    }

    private static ZoYieldInstruction TryRunGC()
    {
        GC.Collect();
        return ZoYield.WaitForFrames(1);
    }
}
