using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Zorlane.Engine.Tests.Config;

/// <summary>A host with a package of a few configuration files.</summary>
internal sealed class TestPackage : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly IZoLogSink _sinkBefore = ZoDebug.Sink;

    /// <param name="files">Pairs of a package path without extension and the file's text. Each file gets a GUID such as
    /// "config-levela".</param>
    public TestPackage(params (string Path, string Text)[] files)
    {
        var table = new ZoJsonObject();
        foreach (var (path, text) in files)
        {
            Write(PackageFolder, path, text);
            table.Add(GuidOf(path), new ZoJsonString("Assets/StreamingAssets/" + path + ".zoconfig"));
        }
        table.Add("scene", new ZoJsonString("scenes-game:Assets/Scenes/Game.host"));
        table.Add("piece", new ZoJsonString("pieces:Assets/Pieces/Piece.prefab"));
        var lookup = new ZoJsonObject { { "LookupTable", table }, { "KeyedAssets", new ZoJsonObject { { "First", new ZoJsonString(GuidOf(files[0].Path)) } } } };
        Write(PackageFolder, "BuildArtifacts/AssetLookupTable", lookup.ToText(4));
        Files.Rescan();
        ZoDebug.Sink = new ZoHostLogSink(_host.Host);
    }

    public IReadOnlyList<string> Lines => _host.Lines;
    private static Files Files => GameHost.Current.Files;
    public static string PackageFolder => Files.Package;

    public static string GuidOf(string path) => path.ToLowerInvariant().Replace('/', '-');

    public static void WriteLocal(string path, string text) => Write(Files.Persistent, path, text);
    public static string LocalPath(string path) => Path.Combine(Files.Persistent, path + ".zoconfig");

    public void Dispose()
    {
        ZoDebug.Sink = _sinkBefore;
        _host.Dispose();
    }

    private static void Write(string folder, string path, string text)
    {
        string file = Path.Combine(folder, path + ".zoconfig");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
