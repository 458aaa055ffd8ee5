namespace Zorlane.Host;

/// <summary>
/// Maps file extensions to the methods that read them. Values of settings classes (.settings), templates and
/// scenes need no entry.
/// </summary>
internal static class AssetKinds
{
    /// <summary>The readers may run on any thread. They return null after a fault that leaves nothing usable.</summary>
    private static readonly Dictionary<string, Func<AssetSource, HostObject?>> _readers = new()
    {
        [".svg"] = Sprite.Read,
        [".png"] = Texture.Read,
        [".font"] = Font.Read,
        [".sound"] = static source => Sound.Read(source.ReadStart, fault => source.Fault(1, "", fault)),
        [".clip"] = Clip.Read,
    };

    /// <summary>Returns null if files with this extension aren't assets.</summary>
    public static Func<AssetSource, HostObject?>? Find(string extension) => _readers.GetValueOrDefault(extension);
}
