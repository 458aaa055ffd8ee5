using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Zorlane.Engine.Config;

/// <summary>
/// Caches every loaded asset by its GUID and every singleton file by its class, and converts between GUIDs, keys and file names
/// with the lookup table.
/// </summary>
public static class ZoAssetDatabase
{
    private static readonly ZoOnePerHost<Caches> _caches = new(() => new Caches());

    /// <summary>Logs every change of the cache.</summary>
    public static bool Verbose { get; set; }

    private static Dictionary<string, object> AssetCache => _caches.Instance.Assets;
    private static Dictionary<Type, ZoClientConfigFile> CoreEngineSingletonConfigs => _caches.Instance.Singletons;
    private static ZoAssetDatabaseLookupTable LookupTable => ZoAssetDatabaseLookupTable.Instance;

    public static object? GetAsset(string? guid) => string.IsNullOrEmpty(guid) ? null : AssetCache.GetValueOrDefault(guid);

    /// <summary>The cached asset, or null if there is none. Throws for an asset of another class.</summary>
    public static T? GetAsset<T>(string? guid) where T : class
    {
        if (guid is null || !AssetCache.TryGetValue(guid, out object? asset))
            return null;
        return asset as T ?? throw new InvalidCastException(
            $"Unexpected type for asset with GUID={guid}: Expected={typeof(T).Name}; Found={asset.GetType().Name}");
    }

    public static bool ContainsGuid(string? guid) => guid is not null && AssetCache.ContainsKey(guid);
    public static bool ContainsGuid<T>(string? guid) where T : class => GetAsset<T>(guid) is not null;

    /// <summary>Whether the shipped table contains the GUID. Files created at run time don't count.</summary>
    public static bool IsValidGuid(string? guid) => LookupTable.ContainsGuid(guid);

    public static bool IsValidConfigFileKey(string? key) => IsValidGuid(LookupTable.KeyToGuid(key, allowNone: false, out _));

    public static ZoHostFilePath GuidToAssetPath(string? guid, bool allowNone, out string? error)
    {
        // Empty references must not load the table.
        if (string.IsNullOrEmpty(guid))
            return ZoAssetDatabaseLookupTable.PathOfNothing(allowNone, out error);
        return LookupTable.GuidToFilePath(guid, allowNone, out error);
    }

    /// <summary>
    /// The GUID of the configuration file of that name, or null. The table's own file has none, because it is loaded before the
    /// table exists.
    /// </summary>
    public static string? FileNameToGuid(string fileName) =>
        fileName == ZoAssetDatabaseLookupTable.SaveFileName ? null : LookupTable.FileNameToGuid(fileName);

    public static ZoClientConfigFile GetSingletonClientConfigFile(Type type, ZoValidationMode mode, bool verbose)
    {
        ZoAssert.IsNotNull(type);
        if (CoreEngineSingletonConfigs.TryGetValue(type, out var known))
            return known;

        if (ZoValue.CreateInstanceFromType(type) is not ZoClientConfigFile file)
            throw new InvalidOperationException("Could not create singleton client configuration of type " + type.Name);

        // Registered before it is loaded, because its own copies may refer to it in an A/B test or a condition on the build
        // number.
        CoreEngineSingletonConfigs[type] = file;
        try
        {
            file.LoadCombined(mode, verbose);
            return file;
        }
        catch
        {
            CoreEngineSingletonConfigs.Remove(type);
            throw;
        }
    }

    public static T GetSingletonClientConfigFile<T>(bool verbose) where T : ZoClientConfigFile =>
        GetSingletonClientConfigFile(typeof(T), ZoValidationMode.LogErrors, verbose) as T
        ?? throw new InvalidOperationException("Could not create singleton client configuration of type " + typeof(T).Name);

    public static void UnloadSingletonClientConfigFile(Type? type)
    {
        if (type is not null)
            CoreEngineSingletonConfigs.Remove(type);
    }

    public static void UnloadSingletonClientConfigFile<T>() => UnloadSingletonClientConfigFile(typeof(T));

    /// <summary>The configuration file that the lookup table lists under a key. Otherwise null, with the reason.</summary>
    public static T? GetConfigFileForKey<T>(string key, out string? error) where T : ZoConfigFile
    {
        string? guid = LookupTable.KeyToGuid(key, allowNone: false, out error);
        if (error is not null)
            return null;
        if (string.IsNullOrEmpty(guid))
        {
            error = $"Could not find GUID for singleton client config file for key={key}.";
            return null;
        }
        if (GetAsset<T>(guid) is { } cached)
            return cached;

        var file = ZoConfigFile.LoadUncached(guid, typeof(T), out error) as T;
        if (error is not null)
            return null;
        if (file is null)
        {
            error = $"Could not load singleton client config file for key={key} with type={typeof(T).Name}.";
            return null;
        }
        AddAsset(guid, file);
        return file;
    }

    public static T GetConfigFileForKey<T>(string key) where T : ZoConfigFile
    {
        var file = GetConfigFileForKey<T>(key, out string? error);
        return file ?? throw new InvalidOperationException(error ?? "Unexpected error getting config for key=" + key);
    }

    public static void AddAsset(string guid, object asset)
    {
        ZoAssert.IsNotNull(guid);
        ZoAssert.IsNotNull(asset);
        ZoAssert.IsFalse(AssetCache.ContainsKey(guid), "Asset already exists for GUID {0}", guid);
        AssetCache[guid] = asset;
        Log("Add asset ", guid);
    }

    /// <summary>Replaces the cached asset, which is unloaded.</summary>
    public static void ReplaceAsset(string guid, object asset)
    {
        if (!AssetCache.Remove(guid, out object? replaced))
        {
            AddAsset(guid, asset);
            return;
        }
        TryUnload(replaced);
        AssetCache[guid] = asset;
        Log("Reloaded asset ", guid);
    }

    public static bool RemoveFromCache(string? guid, bool unloadFromHostCache)
    {
        if (guid is null || !AssetCache.Remove(guid, out object? asset))
            return false;
        bool unloaded = unloadFromHostCache && TryUnload(asset);
        Log(unloaded ? "Removed and unloaded asset from cache - " : "Removed asset from cache - ", guid);
        return true;
    }

    public static void UnloadAsset(string? guid)
    {
        if (guid is not null && AssetCache.Remove(guid, out object? asset))
            TryUnload(asset);
    }

    /// <summary>Templates are removed from the cache but never unloaded, because a scene may still contain instances.</summary>
    public static void UnloadAssets(IEnumerable<string> guids)
    {
        foreach (string guid in guids)
        {
            if (AssetCache.Remove(guid, out object? asset) && asset is not (SceneObject or Component))
                TryUnload(asset);
        }
    }

    public static void UnloadAllAssetsOfType(Type? type)
    {
        if (type is null)
            return;
        UnloadAssets(AssetCache.Where(entry => type.IsInstanceOfType(entry.Value)).Select(entry => entry.Key).ToArray());
        CoreEngineSingletonConfigs.Remove(type);
    }

    /// <summary>Clears all caches, so that the next use of any file reads its current copies.</summary>
    public static void UnloadAllAssets()
    {
        AssetCache.Clear();
        CoreEngineSingletonConfigs.Clear();
        GameHost.Current.Assets.UnloadUnused();
        Log("Removed and unloaded all assets");
    }

    /// <summary>Frees the assets of the last screen. Assets that have to stay in memory are kept, as configuration files are.</summary>
    public static void AutoUnloadAllAssets()
    {
        UnloadAssets(AssetCache.Where(entry => entry.Value is not IZoCachedAsset { KeepInMemory: true }).Select(entry => entry.Key).ToArray());
        foreach (var type in CoreEngineSingletonConfigs.Where(entry => !entry.Value.KeepInMemory).Select(entry => entry.Key).ToArray())
            CoreEngineSingletonConfigs.Remove(type);
        Log("Removed and unloaded all assets");
    }

    private static bool TryUnload(object asset)
    {
        if (asset is not HostObject hostObject || !hostObject.IsAlive())
            return false;
        GameHost.Current.Assets.Unload(hostObject);
        return true;
    }

    private static void Log(string change, string guid = "")
    {
        if (Verbose)
            ZoDebug.LogProd("ZoAssetDatabase: " + change + guid);
    }

    private sealed class Caches
    {
        public Dictionary<string, object> Assets { get; } = new(StringComparer.Ordinal);
        public Dictionary<Type, ZoClientConfigFile> Singletons { get; } = [];
    }
}
