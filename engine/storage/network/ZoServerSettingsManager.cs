using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>Stores the settings of each server environment. The game registers them once, before the back end starts.</summary>
public static class ZoServerSettingsManager
{
    private static Dictionary<string, IZoServerSettings> Settings { get; } = [];

    /// <exception cref="ArgumentException">The environment already has settings.</exception>
    public static void AddSetting(string env, IZoServerSettings settings)
    {
        ZoAssert.AssertIsNotNull(env);
        ZoAssert.AssertIsNotNull(settings);
        Settings.Add(env, settings);
    }

    public static void AddSetting(ZoServerEnv env, IZoServerSettings settings) => AddSetting(env.ToString(), settings);

    /// <summary>Returns null if none were registered.</summary>
    public static IZoServerSettings? GetSettings(string? env)
    {
        ZoAssert.AssertIsNotNullOrEmpty(env, "Invalid server env (null or empty)");
        var settings = env is null ? null : Settings.GetValueOrDefault(env);
        ZoAssert.AssertIsNotNull(settings, "No server settings found for env={0}", env);
        return settings;
    }

    public static IZoServerSettings? GetSettings(ZoServerEnv env) => GetSettings(env.ToString());

    public static bool HasSettings(string? env)
    {
        ZoAssert.AssertIsNotNull(env);
        return env is not null && Settings.ContainsKey(env);
    }

    public static bool HasSettings(ZoServerEnv env) => HasSettings(env.ToString());

    public static IZoServerSettings? GetCurrentSettings() => GetSettings(ZoServerEnvConfig.Instance.GetEnv());

    public static bool HasCurrentSettings() => ZoServerEnvConfig.Instance.Env is { DoesExist: true } env && HasSettings(env.Value);

    /// <summary>Used by tests, which start the game more than once.</summary>
    internal static void Clear() => Settings.Clear();
}
