/*
 * Holds the waiting times for server traffic as configurable values with built-in defaults. Code
 * reads them through Current, which falls back to a new instance with those defaults, so callers
 * need no null check.
 */
using Lumbrel.Data;
using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>Time-outs and numbers of retries of the back end.</summary>
public sealed class LuServerSettingsConfig : ZoClientConfigFile
{
    public const string SingletonKey = "ServerSettingsConfig";

    public readonly ZoTimeSpan MaxFrontEndWaitForConfig = new(TimeSpan.FromSeconds(3));
    public readonly ZoTimeSpan TimeBetweenConfigDownloadAttempts = new(TimeSpan.FromSeconds(30));
    /// <summary>
    /// ThrottleSyncRequest subtracts the time since the last request from this. As it lets a
    /// request go when nothing remains, a value of zero turns the throttling off.
    /// </summary>
    public readonly ZoTimeSpan TimeBetweenSyncRequests = new(TimeSpan.FromMinutes(1));
    public readonly ZoTimeSpan TimeBetweenGetMinBuildNumberRequests = new(TimeSpan.FromSeconds(5));
    public readonly ZoTimeSpan GameServerTimeBetweenLoginAttemptsShort = new(TimeSpan.FromSeconds(5));
    public readonly ZoTimeSpan GameServerTimeBetweenLoginAttemptsLong = new(TimeSpan.FromSeconds(5));
    public readonly ZoTimeSpan RaveTimeBetweenFetchTokenAttempts = new(TimeSpan.FromSeconds(5));
    public readonly ZoTimeSpan RaveTimeBetweenFetchAdkAttempts = new(TimeSpan.FromSeconds(5));

    /// <summary>The current settings, or the defaults if none are configured.</summary>
    internal static LuServerSettingsConfig Current => LuGameConfig.Instance.ServerSettings.Value ?? new LuServerSettingsConfig();

    /// <summary>
    /// Passes through the next constructor, which adds the default validity checks, to the last
    /// one, which alone calls the base class.
    /// </summary>
    public LuServerSettingsConfig() : this(SingletonKey, ClientConfigFolderName)
    {
    }

    public LuServerSettingsConfig(string fileName, string folderName) : this(fileName, ZoValidityChecks.Default, folderName)
    {
    }

    public LuServerSettingsConfig(string fileName, ZoValidityChecks checks, string folderName) : base(fileName, checks, folderName)
    {
    }
}
