using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>
/// Decides what a missing or damaged part of the package means. Without a sound or a picture the game goes on. Without anything
/// else the player would wait for ever, so the game ends, and the program says where the reason is.
/// </summary>
public static class ZoPackageDamage
{
    private const int ExitCode = 1;

    /// <summary>Folders of assets that are only heard, and their bundles.</summary>
    private static readonly string[] _soundFolders = ["Sounds", "Music"];

    private static readonly string[] _neededByAll =
        ["Layers.txt", "BuildArtifacts/AssetLookupTable.zoconfig", "BuildArtifacts/AssetBundleManifest.zoconfig"];

    private static readonly string[] _pictures = [".svg", ".png", ".half"];

    /// <summary>Content with faults is never built, so from now on each fault is damage.</summary>
    /// <exception cref="FileNotFoundException">A file is missing that nothing else refers to.</exception>
    public static void Watch(GameHost host)
    {
        foreach (string file in _neededByAll)
        {
            if (!host.Files.Has(file))
                throw new FileNotFoundException("The package has no " + file);
        }
        host.Assets.FaultFound += fault =>
        {
            if (!IsOptional(fault.Reference ?? fault.File))
                host.Quit(ExitCode);
        };
    }

    /// <summary>Logs what is missing or damaged, and ends the game with the next frame. May be called on any thread.</summary>
    public static void Report(string what, Exception? reason = null)
    {
        ZoDebug.LogError("The game can't go on without this part of its package: {0}", what);
        if (reason is not null)
            ZoDebug.LogException(reason);
        GameHost.Current.Quit(ExitCode);
    }

    public static bool IsOptionalBundle(string id) => _soundFolders.Contains(id, StringComparer.OrdinalIgnoreCase);

    /// <summary>Removes the sounds or the music from the manifest if the file is missing, so that nothing waits for it.</summary>
    internal static void LeaveOutMissingSounds(ZoAssetBundlesClientConfig manifest, Func<ZoAssetBundleInfo, bool> isThere)
    {
        foreach (var missing in manifest.AllBundles.Values.Where(info => IsOptionalBundle(info.Id.ValueNotNull) && !isThere(info)).ToArray())
        {
            ZoDebug.LogError("The package has no {0}. The game is played without it.", missing.FileName);
            manifest.AllBundles.Set(missing.Id.ValueNotNull, null, ZoValueSource.AppBundle, definesParent: true);
            foreach (var other in manifest.AllBundles.Values)
                other.BundleDependencies.Remove(missing.FileNameWithoutExtension);
        }
    }

    private static bool IsOptional(string asset)
    {
        string path = asset.StartsWith("Assets/", StringComparison.Ordinal) ? asset["Assets/".Length..] : asset;
        return IsOptionalBundle(path[..Math.Max(0, path.IndexOf('/'))])
            || (_pictures.Contains(Path.GetExtension(path)) && !path.StartsWith("Fonts/", StringComparison.Ordinal));
    }
}
