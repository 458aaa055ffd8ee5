using System.Globalization;
using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Exists for the whole run: starts the game and passes on focus, pause and quitting.</summary>
public sealed class ZoApplication : ZoSingletonEngineBehaviour<ZoApplication>
{
    public const string InstallIdPlayerPrefsKey = "ZoApplication_InstallId";

    private static Thread? _mainThread;

    private ZoStateMachine? _stateMachine;

    public event EventHandler? ApplicationLaunched;
    public event EventHandler? ApplicationQuit;
    public event EventHandler? ApplicationPaused;
    public event EventHandler? ApplicationResumed;

    /// <summary>Raised when the game gets the player's attention, including once at the start.</summary>
    public event EventHandler? SessionStarted;

    public event EventHandler? SessionEnded;

    public static bool IsEditor => false;

    /// <summary>Whether the caller runs on the thread that started the game; false before the start.</summary>
    public static bool IsMainThread => Thread.CurrentThread == _mainThread;

    public static string ProductName => IsMainThread ? GameHost.Current.Facts.Product : "";
    public static DateTime LaunchTime { get; set; }

    public static string persistentDataPath =>
        ZoEditorRuntimePrefs.StoreSaveDataInWorkspace ? AlternatePersistentDataPath : GameHost.Current.Files.Persistent;

    public static string temporaryCachePath =>
        ZoEditorRuntimePrefs.StoreSaveDataInWorkspace ? AlternateTemporaryCachePath : GameHost.Current.Files.Cache;

    public static string AlternatePersistentDataPath => GetWorkspaceFolder("Persistent");
    public static string AlternateTemporaryCachePath => GetWorkspaceFolder("Temp");

    /// <summary>Why the last attempt to save the profile failed, or null.</summary>
    public string? SaveFailure { get; private set; }

    /// <summary>The game's main class, available once the start has reached it.</summary>
    public IZoMain? Main { get; set; }

    /// <summary>Runs the screens and everything that happens in them.</summary>
    public ZoStateMachine StateMachine
    {
        get
        {
            ZoAssert.AssertIsNotNull(_stateMachine, "Cannot access the Application's StateMachine before initialization is complete.");
            return _stateMachine!;
        }
    }

    /// <summary>Starts the game on a running host, before the first scene is loaded. Throws when the game can't start.</summary>
    public static void Launch()
    {
        var host = GameHost.Current;
        LaunchTime = DateTime.Now;
        _mainThread = Thread.CurrentThread;
        ZoDebug.Sink = new ZoHostLogSink(host);
        ZoDebug.LogProd("Initializing Application");
        ZoPackageDamage.Watch(host);

        host.Log[LogKind.Log] = TraceMode.None;
        var traces = ZoAppConfig.Instance.LogStackTraceConfig;
        if (!traces.IsUndefined)
        {
            foreach (var trace in traces)
                host.Log[trace.LogType.Value] = trace.StackTraceLogType.Value;
        }

        // The host only logs exceptions of waking components and continues. A game without its first state must not continue.
        Touch();
        if (Instance._stateMachine is null)
            throw new InvalidOperationException("The game didn't get to its first state.");
    }

    /// <summary>The id stays the same on this machine until the preferences are deleted.</summary>
    public string GetInstallId()
    {
        var preferences = GameHost.Current.Preferences;
        if (!preferences.Has(InstallIdPlayerPrefsKey))
        {
            preferences.Set(InstallIdPlayerPrefsKey, Guid.NewGuid().ToString());
            preferences.Save();
        }
        return preferences.Get(InstallIdPlayerPrefsKey, "");
    }

    /// <summary>
    /// Saves everything that the player would miss after a crash: the profile and the preferences, each only if it changed.
    /// Called whenever a dialog opens or closes, a match ends, the window loses the focus or is minimised, and on quitting.
    /// </summary>
    public void SaveCurrentPlayer()
    {
        GameHost.Current.Preferences.Save();
        if (!ZoPlayerManager.Instance.IsPlayerValid)
            return;
        try
        {
            ZoPlayerManager.Instance.CurrentPlayer.SaveIfDirty();
            SaveFailure = null;
        }
        catch (Exception exception) when (Files.IsUnavailable(exception))
        {
            // The profile stays marked as unsaved and is saved next time. The caller, such as a dialog, continues normally.
            SaveFailure = exception.Message;
            ZoDebug.LogException(exception);
        }
    }

    protected override string GetSingletonRuntimeObjectName() => "_Application";

    protected override void DoAwake()
    {
        ZoDebug.RegisterLogCallback();
        GetInstallId();
        LogLaunchStatistics(ZoAppConfig.Instance);
        ZoMasterLoopRunner.Touch();
        ZoSoundManager.Touch();
        ApplyConfig(ZoAppConfig.Instance);
        _ = ZoNetwork.Instance.CurrentNetworkStatus; // starts to watch the network
    }

    protected override void OnFocus(bool gained)
    {
        SaveCurrentPlayer();
        ZoDebug.LogProd(gained ? "Start Session" : "End Session");
        Raise(gained ? SessionStarted : SessionEnded);
    }

    protected override void OnPause(bool paused)
    {
        SaveCurrentPlayer();
        ZoDebug.LogProd(paused ? "Application Paused" : "Application Resumed");
        Raise(paused ? ApplicationPaused : ApplicationResumed);
    }

    protected override void OnQuit()
    {
        SaveCurrentPlayer();
        if (Main is not null)
            ZoDebug.LogProd("Quit Application");
        Raise(ApplicationQuit);
    }

    protected override void DoDestroy()
    {
        ZoDebug.DeregisterLogCallback();
        ZoDebug.Sink = new ZoConsoleLogSink();
        _mainThread = null;
    }

    private static string GetWorkspaceFolder(string name) =>
        ZoHostFilePath.Combine(GameHost.Current.Files.Program, "Unversioned", "SaveData", name);

    private void LogLaunchStatistics(ZoAppConfig config)
    {
        var host = GameHost.Current;
        var (facts, screen) = (host.Facts, host.Screen);
        ZoDebug.LogProd("Product Name: " + facts.Product);
        ZoDebug.LogProd("Id: " + facts.Identifier);
        ZoDebug.LogProd("Version: " + config.BundleVersion);
        ZoDebug.LogProd("Build Number: " + config.BuildNumber);
        ZoDebug.LogProd("Platform: " + facts.Platform);
        ZoDebug.LogProd("Company: " + facts.Company);
        ZoDebug.LogProd("System Language: " + facts.Language);
        ZoDebug.LogProd("Build GUID: " + facts.BuildId);
        ZoDebug.LogProd("API Version: " + facts.HostVersion);
        ZoDebug.LogProd("Installer Name: " + facts.Installer);
        ZoDebug.LogProd("Install Mode: " + facts.InstallMode);
        ZoDebug.LogProd("Build Tags: " + string.Join(", ", facts.BuildTags));
        ZoDebug.LogProd("Data Path: " + host.Files.Program);
        ZoDebug.LogProd("Persistent Data Path: " + persistentDataPath);
        ZoDebug.LogProd("Temporary Cache Path: " + temporaryCachePath);
        ZoDebug.LogProd("Streaming Assets Path: " + host.Files.Package);
        ZoDebug.LogProd("Install ID: " + GetInstallId());
        ZoDebug.LogProd(string.Create(CultureInfo.InvariantCulture, $"Screen Resolution: ({screen.Width}, {screen.Height}), DPI={screen.Dpi}"));
        if (ZoEditorRuntimePrefs.StoreSaveDataInWorkspace)
        {
            ZoDebug.LogProd("Host Persistent Data Path: " + host.Files.Persistent);
            ZoDebug.LogProd("Host Temporary Cache Path: " + host.Files.Cache);
        }
        ZoDebug.LogProd("Server Environment: " + ZoServerEnvConfig.Instance.GetEnv());
    }

    private static IZoMain CreateMainClass(string mainClassName)
    {
        var module = ZoReflectionUtils.AssemblyBrevix;
        object main = ZoReflectionUtils.CreateInstance(ZoReflectionUtils.FindType(module, mainClassName));
        return main as IZoMain ?? throw new InvalidCastException(
            $"Could not create the main class. Invalid type={main.GetType()}; Assembly={module.GetName().Name}; class={mainClassName}");
    }

    private void ApplyConfig(ZoAppConfig config)
    {
        Main = CreateMainClass(config.MainClass.ValueNotNull);
        config.DefaultRefreshRate.Value?.Apply();
        Raise(ApplicationLaunched);

        var firstState = Main.CreateFirstState();
        ZoAssert.AssertIsNotNull(firstState, "First state cannot be null");
        _stateMachine = new ZoStateMachine("Master_State_Machine", firstState);
    }

    /// <summary>
    /// No events are raised before the main class exists. A listener that fails doesn't prevent the others from being called.
    /// </summary>
    private void Raise(EventHandler? listeners)
    {
        if (Main is null || listeners is null)
            return;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(this, EventArgs.Empty);
            }
            catch (Exception e)
            {
                ZoDebug.LogException(e, this);
            }
        }
    }
}
