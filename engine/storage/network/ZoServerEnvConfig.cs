/*
 * Holds the name of the server environment as one config value, which LoadFromFile reads and
 * CreateConfig writes. ZoServerSettingsManager uses the result of GetEnv as the key for its
 * settings, so the stored string has to match a registered name exactly.
 */
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>Contains the build's server environment.</summary>
public sealed class ZoServerEnvConfig : ZoSingletonClientConfigFile<ZoServerEnvConfig>
{
    public const string SaveFileName = "Server";

    public readonly ZoString Env = new(ZoValidityChecks.NotEmpty);

    public ZoServerEnvConfig() : base(SaveFileName, ZoValidityChecks.Optional, "BuildArtifacts")
    {
    }

    public string? GetEnv()
    {
        // Outside the editor an empty value is returned as it is, so the caller has to deal with
        // it.
        if (ZoApplication.IsEditor && string.IsNullOrEmpty(Env.Value))
            throw new InvalidOperationException("ZoServerEnvConfig.Env is null or empty. Reapply your selected scheme in the Zorlane window.");
        return Env.Value;
    }

    public static ZoServerEnvConfig LoadFromFile(ZoValidationMode validationMode, bool verbose)
    {
        var file = new ZoServerEnvConfig();
        file.LoadCombined(validationMode, verbose);
        return file;
    }

    /// <summary>Sets the environment of the package that the game uses, for build tools.</summary>
    public static ZoServerEnvConfig CreateConfig(string env)
    {
        var file = new ZoServerEnvConfig();
        file.Env.SetDefault(env, applyNow: true);
        // Deleted first, so that Save finds no earlier file at this path.
        ZoFileUtils.DeleteFileIfExists(file.MainPath, verbose: true);
        file.Save(file.MainPath);
        return file;
    }
}
