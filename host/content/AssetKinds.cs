namespace Zorlane.Host;

/// <summary>The readers of assets by file extension. Settings classes (.settings), templates and scenes need no entry.</summary>
internal static class AssetKinds
{
    /// <summary>Readers can run on any thread. They return null after an error that leaves nothing to show.</summary>
    private static readonly Dictionary<string, Func<AssetSource, HostObject?>> _readers = new()
    {
        [".svg"] = Sprite.Read,
        [".png"] = Texture.Read,
        [".font"] = Font.Read,
        [".sound"] = static source => Sound.Read(() => source.Bytes),
        [".clip"] = Clip.Read,
    };

    /// <summary>Returns null if there is no reader for such files.</summary>
    public static Func<AssetSource, HostObject?>? Find(string extension) => _readers.GetValueOrDefault(extension);
}
