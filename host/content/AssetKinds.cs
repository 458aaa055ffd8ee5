namespace Zorlane.Host;

/// <summary>
/// Which file endings mean which assets, and who reads them. Each folder of the host adds its own kinds in a chapter
/// of this class, such as animation/AssetKinds.Animation.cs. Values of settings classes (.settings), templates and
/// scenes need no entry.
/// </summary>
internal sealed partial class AssetKinds
{
    private readonly Dictionary<string, Func<AssetSource, HostObject?>> _readers = [];

    public AssetKinds()
    {
        AddPictures();
        AddFonts();
        AddSounds();
        AddClips();
        AddTimelines();
    }

    /// <summary>None: nobody reads such files.</summary>
    public Func<AssetSource, HostObject?>? Find(string extension) => _readers.GetValueOrDefault(extension);

    /// <summary>The reader may run on any thread. It answers none after a fault that leaves nothing to show.</summary>
    private void Add(string extension, Func<AssetSource, HostObject?> read) => _readers.Add(extension, read);

    partial void AddPictures();

    partial void AddFonts();

    partial void AddSounds();

    partial void AddClips();

    partial void AddTimelines();
}
