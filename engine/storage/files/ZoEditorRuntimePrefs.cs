/*
 * Answers questions about editor settings with constants. Nothing is stored and no editor is
 * called, so the answers can't change while the game runs. The switches are off except for loading
 * the main scene and running in the background.
 */
namespace Zorlane.Engine.Storage;

/// <summary>Switches of an authoring editor. The game runs without an editor, so each has a fixed value here.</summary>
public static class ZoEditorRuntimePrefs
{
    public static bool StoreSaveDataInWorkspace => false;

    public static bool AutoloadMainScene => true;

    public static bool RunInBackground => true;

    public static bool EnableCrashReporter => false;

    public static bool SimulateAssetBundles => false;

    public static bool EditorOverridesRefreshRate => false;

    public static bool SuppressUnloadAssetBundles => false;

    public static bool AssetbundleServerEnabled => false;

    public static bool AssetbundleServerIsRunning => false;

    public static string AssetbundleServerUrl => "";

    public static bool FakeLoginCredentials => false;

    public static string? FakeCredentialsLoginEmail => null;

    public static string? FakeCredentialsLoginPassword => null;

    public static List<string>? FakeCredentialsAdkConflicts => null;

    /// <summary>
    /// Discards both values: FakeLoginCredentials stays false and the email and password stay null.
    /// </summary>
    public static void SetFakeCredentials(string username, string password) { }

    /// <summary>
    /// The name is ignored here and in the next two methods, so the caller's default decides: true
    /// gives true.
    /// </summary>
    public static bool GetBuildWindowBool(string methodName, bool defaultValue) => defaultValue;

    public static int GetBuildWindowInt(string methodName, int defaultValue) => defaultValue;

    public static string? GetBuildWindowString(string methodName, string? defaultValue) => defaultValue;

    /// <summary>
    /// Calls nothing, whatever the name, so callers must accept null as the result.
    /// </summary>
    public static object? InvokeBuildWindowMethod(string methodName, params object[] parameters) => null;
}
