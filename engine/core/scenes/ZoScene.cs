using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>
/// One scene file with its state: bundle loaded, scene loaded, active, unloaded. Each step returns an instruction to wait for,
/// which also works for a step that is in progress or done.
/// </summary>
/// <remarks>The steps run within the loop that waits. If that loop is stopped, the scene stays in its current state.</remarks>
public sealed class ZoScene
{
    private readonly List<SceneObject> _rootGameObjects = [];
    private readonly List<ZoSceneView> _sceneControllers = [];
    private SceneLoad? _asyncLoadOp;
    private bool _autoActivate;
    private bool _setAsActiveScene;

    public ZoScene(string path)
    {
        ZoAssert.AssertIsNotNull(path);
        ZoAssert.AssertIsTrue(ZoFileUtils.IsPathRelativeToProjectFolder(path), "Invalid scene path: {0}", path);
        ZoAssert.AssertEndsWith(path, ".host");
        Path = path;
    }

    /// <summary>The path below the project folder, ending in ".host".</summary>
    public string Path { get; }

    public ZoSceneState State { get; private set; }

    private static Scenes Scenes => GameHost.Current.Scenes;

    private bool IsLoaded => GetPeer() is { IsLoaded: true };

    public ZoYieldInstruction LoadAssetBundlesAsync() => LoadAssetBundles(async: true);

    public ZoYieldInstruction LoadAssetBundlesSync() => LoadAssetBundles(async: false);

    /// <summary>
    /// Loads the scene in the background, in addition to the loaded ones. Without activation, loading stops before its objects
    /// wake.
    /// </summary>
    public ZoYieldInstruction LoadSceneAsync(bool autoActivate, bool setAsActiveScene) =>
        LoadScene(LoadInBackground, autoActivate, setAsActiveScene);

    public ZoYieldInstruction LoadSceneAndActivateInOneFrame(bool setAsActiveScene) =>
        LoadScene(LoadAtOnce, autoActivate: true, setAsActiveScene);

    public ZoYieldInstruction ActivateAsync() => State switch
    {
        ZoSceneState.LoadedButNotActivated => ZoYield.WaitForLoop(ActivateLoaded, "Activating Scene"),
        ZoSceneState.Activating => WaitUntilPast(State, "Activating Scene"),
        ZoSceneState.Active => ZoYield.ContinueImmediately,
        _ => throw new InvalidOperationException("Invalid state for activating a scene.  Scene=" + Path + "; State=" + State),
    };

    /// <summary>Unloads the scene but keeps its bundle.</summary>
    public ZoYieldInstruction UnloadAsync(bool unloadUnusedResources) => State switch
    {
        ZoSceneState.Unloaded => ZoYield.ContinueImmediately,
        ZoSceneState.Active => ZoYield.WaitForLoop(() => Unload(unloadUnusedResources), "Unload Scene=" + Path),
        ZoSceneState.Unloading => WaitUntilPast(State, "Wait for Unload Scene=" + Path),
        _ => throw new InvalidOperationException("Invalid state for unloading a scene.  Scene=" + Path + "; State=" + State),
    };

    public void UnloadSceneBundle(bool includeDependencies) { }

    public void ActivateRootObjects() => SetRootsActive(true);

    public void DeactivateRootObjects() => SetRootsActive(false);

    /// <summary>Finds the view of exactly this class on the scene's root objects. Throws if there is none.</summary>
    public T FindSceneView<T>() where T : ZoSceneView => FindSceneView<T>(defaultResult: null) ?? throw new InvalidOperationException(
        State == ZoSceneState.Active
            ? "Missing scene view of type " + typeof(T).FullName + " in scene " + Path + "."
            : "Attempt to retrieve scene view of type " + typeof(T).FullName + " in scene " + Path + " when the scene is not loaded.  Scene state=" + State);

    public T? FindSceneView<T>(T? defaultResult) where T : ZoSceneView
    {
        foreach (var view in _sceneControllers)
        {
            if (view.IsAlive() && view.GetType() == typeof(T))
                return (T)view;
        }
        return defaultResult;
    }

    /// <summary>The host's scene, or null if it isn't loaded.</summary>
    public Scene? GetPeer() => Scenes.Find(Path);

    /// <summary>Makes this the scene that new objects without a parent belong to.</summary>
    public bool SetAsActiveScene()
    {
        if (GetPeer() is not { IsLoaded: true } scene)
            return false;
        Scenes.Active = scene;
        return true;
    }

    /// <summary>Marks a scene as active that was loaded by other code.</summary>
    internal void TakeOver()
    {
        if (State == ZoSceneState.Unloaded && IsLoaded)
            Activate();
    }

    /// <summary>
    /// Waits for a step that is in progress. The code that started it may start the next step before other waiting code
    /// continues.
    /// </summary>
    private ZoYieldInstruction WaitUntilPast(ZoSceneState last, string loopName)
    {
        var first = State;
        return ZoYield.WaitForLoop(() => first <= State && State <= last ? ZoYield.Continue : ZoYield.Stop, loopName);
    }

    private InvalidOperationException IsUnloading() => new("Cannot load a scene that is currently being unloaded.  Scene=" + Path);

    private ZoYieldInstruction LoadAssetBundles(bool async) => State switch
    {
        ZoSceneState.Unloaded => ZoYield.WaitForLoop(() => LoadBundle(async), "Load Asset Bundles"),
        ZoSceneState.LoadingAssetBundles => WaitUntilPast(State, "Load Asset Bundles"),
        ZoSceneState.Unloading => throw IsUnloading(),
        _ => ZoYield.ContinueImmediately,
    };

    private IEnumerator<ZoYieldInstruction> LoadBundle(bool async)
    {
        State = ZoSceneState.LoadingAssetBundles;
        var bundles = ZoAssetBundleManager.Instance;
        if (bundles.HasBundleWithScene(Path) && bundles.GetBundleWithScene(Path) is { } bundle)
        {
            ZoDebug.LogProd("Load scene's asset bundle (if not already loaded): \"{0}\"", bundle.FileName);
            if (async)
                yield return bundles.LoadFromCacheAsync(bundle, includeDependencies: true);
            else
                bundles.LoadFromCache(bundle, includeDependencies: true);
        }
        State = ZoSceneState.AssetBundlesLoaded;
    }

    private ZoYieldInstruction LoadScene(ZoCoroutine load, bool autoActivate, bool setAsActiveScene)
    {
        switch (State)
        {
            case ZoSceneState.Unloaded or ZoSceneState.LoadingAssetBundles:
                throw new InvalidOperationException("Cannot load a scene before its asset bundles have been loaded. Scene=" + Path);
            case ZoSceneState.AssetBundlesLoaded:
                _autoActivate = autoActivate;
                _setAsActiveScene = setAsActiveScene;
                return ZoYield.WaitForLoop(load, "Load Scene");
            case ZoSceneState.Active:
                return ZoYield.ContinueImmediately;
            case ZoSceneState.Unloading:
                throw IsUnloading();
            default:
                return WaitUntilPast(_autoActivate ? ZoSceneState.Activating : ZoSceneState.LoadingScene, "Load Scene");
        }
    }

    private IEnumerator<ZoYieldInstruction> LoadInBackground()
    {
        StartLoading(() => _asyncLoadOp = Scenes.LoadInBackground(Path));
        while (!_asyncLoadOp!.IsHeld)
            yield return ZoYield.Continue;
        State = ZoSceneState.LoadedButNotActivated;
        if (_autoActivate)
            yield return ZoYield.WaitForLoop(ActivateLoaded, "");
    }

    private IEnumerator<ZoYieldInstruction> LoadAtOnce()
    {
        StartLoading(() => Scenes.Load(Path));
        State = ZoSceneState.LoadedButNotActivated;
        ZoDebug.LogProd("Finished loading Scene: \"{0}\"", Path);
        while (!IsLoaded)
            yield return ZoYield.Continue;
        Activate();
    }

    /// <summary>
    /// Throws if the scene doesn't exist. The state is reset then, so that waiting code continues and the scene can be requested
    /// again. If the manifest promises the scene, the package is damaged.
    /// </summary>
    private void StartLoading(Action load)
    {
        State = ZoSceneState.LoadingScene;
        try
        {
            load();
        }
        catch
        {
            State = ZoSceneState.AssetBundlesLoaded;
            if (ZoAssetBundleManager.Instance.HasBundleWithScene(Path))
                ZoPackageDamage.Report(Path);
            throw;
        }
    }

    private IEnumerator<ZoYieldInstruction> ActivateLoaded()
    {
        State = ZoSceneState.Activating;
        ZoAssert.AssertIsNotNull(_asyncLoadOp);
        _asyncLoadOp?.Activate();
        while (!IsLoaded)
            yield return ZoYield.Continue;
        Activate();
    }

    /// <summary>Registers the scene's objects and hides its views before anything is drawn.</summary>
    private void Activate()
    {
        _asyncLoadOp = null;
        State = ZoSceneState.Active;
        _rootGameObjects.Clear();
        _sceneControllers.Clear();
        _rootGameObjects.AddRange(GetPeer()!.Roots);
        foreach (var root in _rootGameObjects)
        {
            if (root.Get<ZoSceneView>() is { } view)
            {
                view.SetVisible(false);
                _sceneControllers.Add(view);
            }
        }
        if (_setAsActiveScene)
            SetAsActiveScene();
    }

    private IEnumerator<ZoYieldInstruction> Unload(bool unloadUnusedResources)
    {
        if (GetPeer() is { } scene)
        {
            State = ZoSceneState.Unloading;
            _rootGameObjects.Clear();
            _sceneControllers.Clear();
            yield return ZoYield.WaitForAsyncOperation(Scenes.Unload(scene));
            if (unloadUnusedResources)
                yield return ZoYield.WaitForAsyncOperation(GameHost.Current.Assets.UnloadUnused());
        }
        else
        {
            ZoDebug.LogProd("Unloading scene (Already Unloaded): \"{0}\"", Path);
        }
        State = ZoSceneState.Unloaded;
    }

    private void SetRootsActive(bool active)
    {
        foreach (var root in _rootGameObjects)
        {
            if (root.IsAlive())
                root.Active = active;
        }
    }
}
