namespace Zorlane.Host;

/// <summary>
/// Which file endings mean which assets, and who reads them. Values of settings classes (.settings), templates and
/// scenes need no entry.
/// </summary>
internal static class AssetKinds
{
    /// <summary>They may run on any thread, and answer none after a fault that leaves nothing to show.</summary>
    private static readonly Dictionary<string, Func<AssetSource, HostObject?>> _readers = new()
    {
        [".svg"] = Sprite.Read,
        [".png"] = Texture.Read,
        [".font"] = Font.Read,
        [".sound"] = static source => Sound.Read(() => source.Bytes),
        [".clip"] = Clip.Read,
    };

    /// <summary>None: nobody reads such files.</summary>
    public static Func<AssetSource, HostObject?>? Find(string extension) => _readers.GetValueOrDefault(extension);
}
